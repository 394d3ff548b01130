/*
 * Presents one character at a time by changing drawing orders, scale and the parent of a single
 * shared bubble. Showing reads the index from the flowchart, lifts the overlay and the chosen
 * character and moves the bubble to that character. Hiding takes the bubble back and resets every
 * character. The index is read afresh at each use, so the story has to set it before it calls
 * ShowCharacterInfoPanel.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocaleString.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"

namespace Storyflow::Extension {

struct CharacterInfoData {
    int FIELD(_CharacterIndex);
    LocaleString FIELD(_CharacterInfoLocaleText);
    Ref<Object> FIELD(_CharacterHolder);
    Ref<Object> FIELD(_BubbleSidePosition);
    Ref<Skeleton> FIELD(_CharacterSkeletonAnime);
    Vec2 FIELD(_InfoBubblePos);
};

// Darkens the scene round the character that the story's "characterInfoIndex" names, and tells in a bubble who that is.
class CharacterIntro : public Component {
public:
    std::vector<CharacterInfoData> FIELD(_CharacterInfos);
    Ref<Flow::Flowchart> FIELD(flowchart);
    Ref<SpriteRenderer> OPTIONAL(_BlackOverlay);
    Ref<Object> REQUIRED(_CharacterInfoBubble);
    Ref<UIRect> REQUIRED(_BgBoxRectTransform);
    Ref<Label> REQUIRED(_BubbleTextField);
    Vec2 FIELD(mScaleToVal, {1.1f, 1.1f});
    int FIELD(mDefaultBlackOverlaySortingOrder, 1);
    int FIELD(mDefaultCharacterSortingOrder, 2);
    Vec2 FIELD(mDefaultCharacterBubblePos, {9, 10});

    void ShowCharacterInfoPanel() {
        // Leaves before anything changes if the dialogue's Skip() says so. A scene without a
        // DialogSystem still shows the panel.
        if (!flowchart || (DialogSystem::Instance() && DialogSystem::Instance()->Skip()))
            return;
        SetShown(_BlackOverlay, true);
        const CharacterInfoData* info = CurrentInfo();
        if (!info)
            return;
        // With the defaults the overlay goes from 1 to 3 and the chosen character from 2 to 4. The
        // other characters stay at 2, so the overlay darkens them but not the chosen one.
        _BlackOverlay->_Order = mDefaultBlackOverlaySortingOrder + cLift;
        Present(*info, mScaleToVal, mDefaultCharacterSortingOrder + cLift);
        PlaceBubble(info->_BubbleSidePosition, {});
        _BgBoxRectTransform->SetAnchoredPosition(info->_InfoBubblePos);
        UpdateLocalizationText();
        ShowCharacterInfoBubble(true);
    }

    void HideCharacterInfoPanel() {
        SetShown(_BlackOverlay, false);
        // Back under this component's object, so that the bubble no longer follows the character's
        // place and scale.
        PlaceBubble(Owner(), mDefaultCharacterBubblePos);
        ShowCharacterInfoBubble(false);
        SetCharacterInfoText("");
        ResetCharacterInfoPanel();
    }

    void ResetCharacterInfoPanel() {
        _BlackOverlay->_Order = mDefaultBlackOverlaySortingOrder;
        // Resets all characters, not just the current one, because the index may have changed
        // since the panel was shown.
        for (const CharacterInfoData& info : _CharacterInfos)
            Present(info, {1, 1}, mDefaultCharacterSortingOrder);
    }

    void ShowCharacterInfoBubble(bool show) { _CharacterInfoBubble->SetActive(show); }
    void SetCharacterInfoText(const std::string& text) { _BubbleTextField->_Text = text; }

    // Runs also when the language changes, so an open bubble is translated at once. If no
    // character fits the index, the text stays as it is.
    void UpdateLocalizationText() {
        if (const CharacterInfoData* info = CurrentInfo())
            SetCharacterInfoText(info->_CharacterInfoLocaleText.GetLocalized());
    }

private:
    static constexpr int cLift = 2; // the character is drawn over the others

    void Enabled() override {
        Observe(key_LanguageSet, &CharacterIntro::UpdateLocalizationText);
        UpdateLocalizationText();
    }

    const CharacterInfoData* CurrentInfo() const {
        // If two entries have the same index, the first one counts. Without a flowchart none is
        // found.
        for (const CharacterInfoData& info : _CharacterInfos)
            if (flowchart && info._CharacterIndex == flowchart->Get<int>("characterInfoIndex"))
                return &info;
        return nullptr;
    }

    static void Present(const CharacterInfoData& info, Vec2 scale, int order) {
        if (info._CharacterHolder)
            info._CharacterHolder->SetScale(scale);
        if (!info._CharacterSkeletonAnime)
            return;
        // A skeleton without a sorting group gets one the first time. Later calls find that group
        // and only change its order.
        Ref<SortingGroup> group = info._CharacterSkeletonAnime->Get<SortingGroup>();
        (group ? group : info._CharacterSkeletonAnime->Owner()->Add<SortingGroup>())->_Order = order;
    }

    // Position and scale are set after the parent, because they are relative to it.
    void PlaceBubble(Ref<Object> parent, Vec2 position) {
        _CharacterInfoBubble->SetParent(parent);
        _CharacterInfoBubble->SetLocalPosition(position);
        _CharacterInfoBubble->SetScale(1);
    }
};
COMPONENT(CharacterIntro, ShowCharacterInfoPanel, HideCharacterInfoPanel, ShowCharacterInfoBubble, UpdateLocalizationText,
          SetCharacterInfoText, ResetCharacterInfoPanel)

} // namespace Storyflow::Extension
