#pragma once
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace InterrogationPuzzle {

class InterrogationPuzzleManager;

class InvestigationItem : public Component {
public:
    int FIELD(myID); // its place in the carousel, and its key in the tables of pictures
    LocaleString FIELD(_ItemNameLocale);
    Ref<SpriteRenderer> FIELD(_ItemSprite); // shows whether it is chosen, and whether it has been searched

    bool _HasInvestigated = false; // it was the right answer of a level, and can't be searched again
};

// The row of evidence. The item in the middle is the chosen one; the farther the others are from it, the smaller they are.
class Scroll : public Component {
public:
    std::vector<Ref<Object>> REQUIRED(ScrollItemList); // the items from the left
    Ref<Object> REQUIRED(CenteredObject);              // marks the middle
    Vec2 FIELD(ItemSize);
    float FIELD(GapBetweenItems);
    int FIELD(InitialIndex);
    float FIELD(scalingSizeReducingConstant, 1);
    float FIELD(itemMovingSensitivity, 1); // how far it moves for each unit of the finger
    Event<> OnReSnaping;                   // an item has come to the middle

    void Initialize();
    int SelectedIndex() const { return mSelectedIndex; }
    int LastIndex() const { return static_cast<int>(ScrollItemList.size()) - 1; }
    void MoveAndRescaleItemsOnTap(int direction); // 1: to the right, so that the left neighbour comes
    void MoveAndRescaleItems(float delta);
    void ResnapItems();
    bool IsItemsOutOfBound(int direction) const; // when it moves that way

private:
    float Pitch() const { return ItemSize.x + GapBetweenItems; }
    void Select(int index);
    void ScaleItems(const Ref<Object>& item) const;

    int mSelectedIndex = 0;
};

// The surface behind the evidence, on which it is dragged, and its two arrows.
class Scroll_BackGround : public Piece<InterrogationPuzzleManager>,
                          public BeginDragHandler,
                          public DragHandler,
                          public EndDragHandler {
public:
    Ref<Scroll> REQUIRED(scroller);
    Ref<SpriteRenderer> REQUIRED(leftArrowRenderer), REQUIRED(rightArrowRenderer);
    Vec2 FIELD(mPunchScale, Vec2(0.25f, 0.25f));
    Vec2 FIELD(mDefaultArrowScale, Vec2(1.75f, 1));
    Event<> OnBeginDragging;

    void LayOut();
    void MoveAndRescaleItemsOnTap(int direction); // called by the arrows

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override;
    void EnableArrow();

    float mFinger = 0;       // where it was last
    bool mIsPastEnd = false; // the row has passed its end, and waits for the finger to let go
};

// Analyses the chosen evidence.
class EvidenceSearch : public Piece<InterrogationPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(_Blocker); // lies over the evidence from a search to the end of the reply
    Ref<Collider> FIELD(_Collider);
    Ref<SpriteRenderer> FIELD(SearchRenderer), FIELD(SearchBoxRenderer); // the icon, and the box
    Ref<Sprite> FIELD(Gray), FIELD(Green), FIELD(Blue), FIELD(Red);      // the colours of the icon
    Ref<Sprite> FIELD(GrayBox), FIELD(WhiteBox), FIELD(pressedState);
    Ref<Animator> FIELD(SearchAnim);    // turns while IsRevolving is set
    Ref<Label> FIELD(_InteractiveText); // tells the result

    void Initialize();
    void AfterDialogueCompleted();
    void SearchClickState(bool ready);

    // ---- For the board's buttons ----
    void FinalizeSearch() { SearchClickState(true); }
    void OnWrongItemTriggered() { SearchClickState(false); }

private:
    void OnPointerClick(PointerEvent&) override;
    Routine Search();
    Routine ShowResult(bool isRight);
    void ShowRevolving(bool revolving);
};

} // namespace InterrogationPuzzle
