/*
 * Turns a text into a list of characters and a list of their looks, which have the same length.
 * Parse goes from tag to tag: Add stores the text between them with the current boldness and
 * colour, and Apply changes this state. The result is moved out at the end, so each text needs a
 * new Parser.
 */
#include "Engine/Text/RichText.h"

#include <algorithm>
#include <hb.h>

namespace Engine {

namespace {
class Parser {
public:
    RichText Take(std::string_view plain) {
        Add(plain);
        return std::move(mResult);
    }

    RichText Parse(std::string_view text) {
        while (true) {
            size_t begin = text.find('<');
            Add(text.substr(0, begin));
            if (begin == text.npos)
                return std::move(mResult);
            text.remove_prefix(begin);
            size_t end = text.find('>');
            bool isTag = end != text.npos && Apply(text.substr(1, end - 1));
            // Only the bracket is added, and the search goes on right behind it. In "a < b <b>c"
            // the first attempt reads " b <b", which is no tag, but the real tag after it is still
            // found.
            if (!isTag)
                Add("<");
            text.remove_prefix(isTag ? end + 1 : 1);
        }
    }

private:
    void Add(std::string_view plain) {
        // HarfBuzz replaces bytes that aren't valid UTF-8 by U+FFFD.
        hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_add_utf8(buffer, plain.data(), static_cast<int>(plain.size()), 0, -1);
        unsigned length = 0;
        const hb_glyph_info_t* decoded = hb_buffer_get_glyph_infos(buffer, &length);
        // The buffer hasn't been shaped, so codepoint is still a Unicode character and not the
        // number of a glyph. Carriage returns are dropped, so that a Windows line end counts as
        // one character.
        for (unsigned i = 0; i < length; i++)
            if (uint32_t character = decoded[i].codepoint; character != '\r') {
                mResult.characters.push_back(character == '\t' ? ' ' : character);
                mResult.looks.push_back({mBold > 0, mColors.empty() ? std::nullopt : std::optional(mColors.back())});
            }
        hb_buffer_destroy(buffer);
        if (mInLink) {
            // A link grows with each piece of text, because tags inside it split it into several
            // calls. The count is in characters, not in bytes.
            TextLink& link = mResult.links.back();
            link.text += plain;
            link.count = Count() - link.first;
        }
    }

    bool Apply(std::string_view tag) {
        // Without an equals sign, the name is the whole tag and the value is empty. For
        // color="red" the name ends at 5, and the value loses its quotes below.
        size_t equals = std::min(tag.find('='), tag.size());
        std::string_view name = tag.substr(0, equals), value = tag.substr(std::min(equals + 1, tag.size()));
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);

        if (tag == "br") {
            Add("\n");
        } else if (tag == "b") {
            mBold++;
        } else if (tag == "/b") {
            // Subtracts 1 or 0, so a closing tag too many doesn't make the next opening tag
            // ineffective.
            mBold -= mBold > 0;
        } else if (name == "color") {
            std::optional<Color> color = ParseColor(value);
            // Returning false leaves the tag visible in the text, as with an unknown one.
            if (!color)
                return false;
            mColors.push_back(*color);
        } else if (tag == "/color") {
            if (!mColors.empty())
                mColors.pop_back();
        } else if (name == "link" && !value.empty()) {
            // A link that starts before the last one is closed takes over: from here on, Add only
            // extends the newest.
            mResult.links.push_back({std::string(value), "", Count(), 0});
            mInLink = true;
        } else if (tag == "/link") {
            mInLink = false;
        } else {
            return false;
        }
        return true;
    }

    int Count() const { return static_cast<int>(mResult.characters.size()); }

    RichText mResult;
    int mBold = 0;
    std::vector<Color> mColors; // the colours of the open tags
    bool mInLink = false;
};
} // namespace

RichText PlainText(std::string_view text) { return Parser().Take(text); }
RichText ParseRichText(std::string_view text) { return Parser().Parse(text); }

} // namespace Engine
