/*
 * Checks that XML survives being read, written and read again, and that text which is no proper
 * document ends in a DataError.
 */
#include <gmock/gmock.h>

#include "engine/base/DataError.h"
#include "engine/base/Xml.h"

using namespace engine;

TEST(XmlTest, ReadsWhatItWrites) {
    XmlElement read = XmlElement::Parse("<a z='1' b='&lt;&quot;한'> Name <!-- note --> <c/><d>x</d><c k=''/></a>");
    // The tree and its written form pass the same checks, so ToText must escape what Parse
    // unescaped.
    for (const XmlElement& element : {read, XmlElement::Parse(read.ToText())}) {
        EXPECT_EQ(element.attributes, (OrderedMap<std::string, std::string>{{"z", "1"}, {"b", "<\"한"}}));
        EXPECT_EQ(element.text, "Name");
        EXPECT_EQ(element.Children("c").size(), 2u);
        EXPECT_EQ(element.Child("d")->text, "x");
        EXPECT_EQ(element.Child("e"), nullptr);
    }
}

TEST(XmlTest, RefusesWhatIsNoDocument) {
    // These tags balance, so nothing but the depth of 100,000 is wrong; it must end in an error,
    // not in an exhausted stack.
    std::string deep;
    for (const char* tag : {"<a>", "</a>"}) {
        for (int i = 0; i < 100'000; ++i) deep += tag;
    }
    for (std::string_view text : std::initializer_list<std::string_view>{"", "words", "<a x='1' x='2'/>", deep}) {
        EXPECT_THROW(XmlElement::Parse(text), DataError) << text.substr(0, 20);
    }
    EXPECT_THAT([] { XmlElement::Parse("<a>\n<b>\n</a>"); },
                testing::ThrowsMessage<DataError>(testing::StartsWith("line 3")));
}
