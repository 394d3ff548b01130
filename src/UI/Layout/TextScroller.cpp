/*
 * Moves three labels towards their end points frame by frame and sets each back to its start on
 * arrival. This happens only while the active language is neither English nor the one with the
 * code "de". A change of language or disabling the component puts the labels at their default
 * places, so none stays halfway when the scrolling stops.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocalizationTable.h"

#include <array>

namespace Quarrow::Common {

// Runs three labels through their windows, in the languages whose words are too long for them.
class TextScroller : public Component {
public:
    Ref<Object> REQUIRED(researchText), REQUIRED(reactorText), REQUIRED(rocketText);
    Vec2 FIELD(researchTextStart), FIELD(researchTextDefault), FIELD(researchTextEnd);
    Vec2 FIELD(reactorTextStart), FIELD(reactorTextDefault), FIELD(reactorTextEnd);
    Vec2 FIELD(rocketTextStart), FIELD(rocketTextDefault), FIELD(rocketTextEnd);
    float FIELD(scrollSpeed, 0.5f); // units a second

private:
    struct Line {
        Ref<Object> text;
        Vec2 start, rest, end;
    };
    std::array<Line, 3> Lines() const {
        return {{{researchText, researchTextStart, researchTextDefault, researchTextEnd},
                 {reactorText, reactorTextStart, reactorTextDefault, reactorTextEnd},
                 {rocketText, rocketTextStart, rocketTextDefault, rocketTextEnd}}};
    }

    // Without a localization table nothing scrolls.
    static bool Scrolls() {
        Ref<LocalizationTable> table = LocalizationTable::Instance();
        return table && table->ActiveLanguage != SystemLanguage::English && table->ActivelanguageCode != "de";
    }

    void Enabled() override { Observe(key_LanguageSet, &TextScroller::Reset); }
    void Disabled() override { Reset(); }

    void Reset() {
        for (const Line& line : Lines())
            if (line.text)
                line.text->SetLocalPosition(line.rest);
    }

    void Frame() override {
        if (!Scrolls())
            return;
        for (const Line& line : Lines()) {
            // The step grows with the frame time, so the speed doesn't depend on the frame rate:
            // 0.5 units a second make 0.01 in a frame of 0.02 seconds.
            Vec2 place = MoveTowards(line.text->LocalPosition(), line.end, scrollSpeed * World::Current().FrameTime());
            // Only x decides the arrival. With an end at -0.25, a label that has passed -0.24 goes
            // back to its start.
            line.text->SetLocalPosition(std::abs(line.end.x - place.x) < 0.01f ? line.start : place);
        }
    }
};

COMPONENT(TextScroller)

} // namespace Quarrow::Common
