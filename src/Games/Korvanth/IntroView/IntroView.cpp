// The first thing that a player sees of Korvanth: how its story begins, and a button to go on. The words are pictures, one for
// each language.
#include "App/Localization/LocalizationTable.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"
#include "Flow/Flowchart.h"
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace com::quarrow::kh::IntroScene {

class IntroViewHandler : public Component {
public:
    // These lists have an entry for each language, in the order of the list of languages. The margins are those of the text
    // within its parent.
    std::vector<Ref<Sprite>> FIELD(_TextSpritesList);
    std::vector<Ref<Sprite>> FIELD(_ContinueTextSpritesList);
    std::vector<Vec2> FIELD(_AnchoredPositionsList); // left and top
    std::vector<Vec2> FIELD(_SizeDeltasList);        // right and bottom
    Ref<Image> FIELD(textImage);
    Ref<Image> FIELD(buttonTextImage);
    Ref<Button> REQUIRED(_ContinueButton);

    void SetTextAndButtonImage();
    void DisableGameObject();

private:
    void Started() override {
        _ContinueButton->_Clicked.Listen(this, [this] { DisableGameObject(); });
    }
};

COMPONENT(IntroViewHandler, SetTextAndButtonImage, DisableGameObject)

// A language without pictures leaves those that are shown.
void IntroViewHandler::SetTextAndButtonImage() {
    int language = LocalizationTable::Instance()->mSelectedLanguageIndex;
    int languages = std::min(
        {_TextSpritesList.size(), _ContinueTextSpritesList.size(), _AnchoredPositionsList.size(), _SizeDeltasList.size()});
    if (language < 0 || language >= languages)
        return;
    Ref<Sprite> text = _TextSpritesList[language], label = _ContinueTextSpritesList[language];
    if (!text || !label)
        return;
    Vec2 leftTop = _AnchoredPositionsList[language], rightBottom = _SizeDeltasList[language];
    textImage->Get<UIRect>()->SetOffsets({leftTop.x, rightBottom.y}, {-rightBottom.x, -leftTop.y});
    textImage->_Sprite = text;
    buttonTextImage->_Sprite = label;
    buttonTextImage->_DrawMode = DrawMode::Fitted;
}

void IntroViewHandler::DisableGameObject() {
    Owner()->SetActive(false);
    Flow::Flowchart::BroadcastStoryMessage("IntroDone");
}

} // namespace com::quarrow::kh::IntroScene
