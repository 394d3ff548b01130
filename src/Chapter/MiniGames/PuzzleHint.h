#pragma once
#include "App/Base/Singleton.h"

namespace Engine {
class ScrollView;
}

namespace Quarrow::Common {

// One row of the hint panel: a text, a text with a picture, or one or two pictures.
class PuzzleHintItem : public Component {
public:
    Ref<Label> FIELD(hintText);
    Ref<Image> FIELD(image_1);
    Ref<Image> FIELD(image_2);

    void SetData(const std::string& text, const std::string& img_1_address, const std::string& img_2_address);
    void EnlargePicture();

private:
    void AssignImage(Ref<Image> image, const std::string& address);

    std::vector<std::shared_ptr<Sprite>> mHandles;
};

// The panel that shows a puzzle's hint file in place of the mini-game HUD. docs/puzzle-helps.md describes the file.
class PuzzleHint : public SceneSingleton<PuzzleHint> {
public:
    Ref<Object> REQUIRED(rootObject); // the window
    Ref<Object> REQUIRED(blackOverlayObject);
    Ref<Object> FIELD(nonDrawingGraphicObject); // catches taps, for an overlay that doesn't
    Ref<Label> REQUIRED(titleText);
    Ref<ScrollView> FIELD(HintScroll); // the one round the items, unless given
    Ref<UIRect> REQUIRED(parent);      // the parent of the items
    Ref<PuzzleHintItem> REQUIRED(textItem);
    Ref<PuzzleHintItem> REQUIRED(textWithImageItem);
    Ref<PuzzleHintItem> REQUIRED(imageItem);
    float FIELD(_MostHeight, 0); // if set, the window and the pictures are fitted to the hint, up to this many pixels
    Ref<SoundClip> FIELD(_UIButtonAudio);

    // The file is given by its address, and may be another one each time. One that can't be read closes the panel again.
    void ShowPuzzleHint(const std::string& hintJsonFile, const std::string& puzzleID);
    void OnCloseButtonClick();
    bool IsOpen() const { return blackOverlayObject->IsActiveSelf(); } // also true while its file is on its way

    static std::string GetLocalizedText(const std::string& localizationId); // "[77]"

private:
    void InstanceCreated() override;
    void Enabled() override;
    void OnMiniGameCompleted(const std::string&) { Close(); }
    void Cover(bool covered);
    void Close();
    void PlayUIButtonAudio();

    Routine LoadHintJsonData(std::string hintJsonFile, std::string puzzleID);
    bool Build(const std::string& fileText);
    void ClearPreviousHintObjects();
    void SetTitle(const std::string& title) { titleText->_Text = title; }
    void LoadExpanedItemView(Ref<PuzzleHintItem> look, const std::string& text, const std::string& img_1_address,
                             const std::string& img_2_address);
    void FitWindow();
    void ShowWindow();

    std::string mPuzzleID, mHintJsonID; // what the items were built for
    int mLoadedLanguageIndex = -1;
    RoutineTicket mLoading;
};

} // namespace Quarrow::Common
