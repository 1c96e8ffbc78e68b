/*
 * Fills the part of a mail card that concerns its writer: the kind of mail, name, class icon and
 * guild.
 */
#include "client/features/mail/UICardMail.h"

#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/features/mail/MailText.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardMail, "UI/Mail/UICardMail.prefab");

void UICardMail::Set(const InstanceMail& mail) {
    SetActive("obj_mailtypepersonal", mail.Type() == eMailType::User);
    SetActive("obj_mailtypeguild", mail.Type() == eMailType::Guild);
    SetText("txt_charactername", MailText::Faded(mail, MailText::Sender(mail)));
    // The id is read as a character class here. Without a positive one the icon isn't touched.
    if (mail.fromTableId > 0) {
        UIUtil::SetClassSpriteIcon(Element<Image>("img_classicon"), static_cast<eCharacterClass>(mail.fromTableId));
    }
    // Both labels are set each time, since the card may have shown another mail before.
    bool hasGuild = !mail.fromGuildName.Empty();
    SetActive("obj_guild", hasGuild);
    SetActive("txt_noguildname", !hasGuild);
    // Players choose guild names, so markup is removed.
    SetText("txt_guildname", PlainText(mail.fromGuildName));
    Element<DynamicIcon>("img_guildicon")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(mail.fromCrestId));
}

}
