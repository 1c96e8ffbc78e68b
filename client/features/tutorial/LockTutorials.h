#pragma once

#include <optional>

#include "client/data/Row.h"
#include "client/features/tutorial/LockTutorial.h"

namespace vanta {

struct ItemData;

// The guides that missions name. Each has the template of its name.

// The journey to the monsters, and how to fight them.
class LockTutorialAttack : public LockTutorial {
public:
    LockTutorialAttack();
};

// Walking, with the joystick even if the player has turned that off.
class LockTutorialBasic : public LockTutorial {
public:
    LockTutorialBasic();

protected:
    void OnShow() override;
    void OnDestroyed() override;

private:
    std::optional<bool> _preSettingPadUse;
};

// Putting on a weapon.
class LockTutorialEquipItem : public LockTutorial {
public:
    LockTutorialEquipItem();
};

// The same with a shirt.
class LockTutorialEquipItem01 : public LockTutorialEquipItem {};

// Making what the mission's recipe is for.
class LockTutorialItemCraft : public LockTutorial {
public:
    LockTutorialItemCraft();

protected:
    void ReadMission(const TutorialData& mission) override;

private:
    Row<ItemData> _targetItemData;
};

// Enchanting an item, with the first scroll that suits it.
class LockTutorialItemEnchant : public LockTutorial {
public:
    LockTutorialItemEnchant();

protected:
    void ReadMission(const TutorialData& mission) override;

private:
    ItemPtr _scrollItem;
};

class LockTutorialKillBoss : public LockTutorial {
public:
    LockTutorialKillBoss() { PressJourney(); }
};

// On foot.
class LockTutorialKillMonster : public LockTutorial {
public:
    LockTutorialKillMonster() { PressMission(false); }
};

// Buying a pet.
class LockTutorialShopBuyItem : public LockTutorial {
public:
    LockTutorialShopBuyItem();

protected:
    void ReadMission(const TutorialData& mission) override;

private:
    int _productId = 0;
};

// Where the points of a character go.
class LockTutorialStatus : public LockTutorial {
public:
    LockTutorialStatus();
};

class LockTutorialSummonPet : public LockTutorial {
public:
    LockTutorialSummonPet();
};

// Ends with something in a quick slot, which is then used automatically.
class LockTutorialQuickslot : public LockTutorial {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("fixedSlot", &LockTutorialQuickslot::_FixedSlot);
        member("isRight", &LockTutorialQuickslot::_IsRight);
    }

protected:
    void OnShow() override;
    void PressSlotToFill();
    void PressFilledSlot();
    void PullFilledSlot();

private:
    // On the first page; those from 5 on are on the right. -1 is the one that holds the item.
    int _FixedSlot = 5;
    bool _IsRight = true;
};

// Learning a skill from a book.
class LockTutorialSkill : public LockTutorialQuickslot {
public:
    LockTutorialSkill();

protected:
    void OnScene(const SceneSequence& scene) override;
    void ReadMission(const TutorialData& mission) override;
};

class LockTutorialUseBuff : public LockTutorialQuickslot {
public:
    LockTutorialUseBuff();
};

class LockTutorialUseConsume : public LockTutorial {
public:
    LockTutorialUseConsume();
};

// What health, level and potions are about.
class LockTutorialUsePotion : public LockTutorial {
public:
    LockTutorialUsePotion();
};

// Leaving the tutorial with a homeward stone.
class LockTutorialUseRecall : public LockTutorialUseConsume {};

// Leaving it by a journey.
class LockTutorialZoneMove : public LockTutorial {
public:
    LockTutorialZoneMove() { PressJourney(); }
};

}
