/*
 * Checks that ParseJson forgives a comma before a closing bracket, but neither doubled commas nor
 * unclosed text.
 */
#include "Engine/Core/Assets/JsonText.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(JsonTextTest, ATrailingCommaDoesNoHarm) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"a": [1, 2,], "b": {"c": 3, },})", R"({"a": [1, 2], "b": {"c": 3}})"},
        {"[1, // it's \"the last,\n /* ] */ ]", "[1]"},
        {R"(["a,]", "\",}", "\\", "http://b",])", R"(["a,]", "\",}", "\\", "http://b"])"},
    };
    for (const auto& [written, meant] : cases)
        EXPECT_EQ(ParseJson(written).value, Json::parse(meant)) << written;
    for (const char* wrong : {"[1,,]", "[1,", R"({"a":,})", R"(["a,])", R"(["\)", "[1, /* ]", "]"})
        EXPECT_TRUE(ParseJson(wrong).value.is_discarded()) << wrong;
    EXPECT_EQ(ParseJson("[[1,],\n2 3]").line, 2);
}
