#pragma once
#include "Engine/Core/Time/Called.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::ArrayExtension {
using Engine::Random::Shuffle;
}

namespace com::quarrow::ozc::lexingtonmonsterpuzzle {

enum class MantraaState { NONE, START, POSITIONED, HIDING, HIDDEN, PLACED };

struct MantraSprite {
    Ref<Sprite> FIELD(NormalSprite), FIELD(SelectedSprite);
};

class MantraSpriteHolder : public DataAsset {
public:
    std::vector<MantraSprite> FIELD(mantraSprites);

    std::vector<MantraSprite> GetRandomMantraSprites(int count) const; // all different
};

// One symbol of a round. The Animator beside it shows how it appears, vanishes, lands on its scroll, and that the round is wrong.
class Mantraa : public Piece<Puzzle>, public PointerClickHandler, public TwoThumbs {
public:
    Ref<SpriteRenderer> REQUIRED(symbolSpriteRenderer);

    void Init(const MantraSprite& mantraSprite, std::function<void()> onSelect);
    void Hide() { Get<Animator>()->SetTrigger("hide"); }
    void OnHideCompleted() { IsHidden = true; }
    void PlaceOnScroll(Vec2 position); // on the board
    void ShowWrong() { Get<Animator>()->SetTrigger("wrong"); }

    bool IsHidden = false;
    SHOWN(IsHidden);

private:
    void OnPointerClick(PointerEvent&) override;

    Ref<Sprite> mSelectedSprite;
    std::function<void()> mWhenSelected;
    bool mIsSelectable = false;
};

using Mantraas = std::vector<Ref<Mantraa>>;

// The parent of the symbols, which knows their places.
class MantraPositioner : public Component {
public:
    std::vector<Vec2> FIELD(yRange), FIELD(xRange); // from and to, of each row and each column
    std::vector<Ref<Object>> REQUIRED(scrolls);

    bool HasRoomFor(int count) const;
    void Position(const Mantraas& mantraas) const;
    void PositionOnScrolls(const Mantraas& mantraas) const;

private:
    std::vector<Box> Cells() const;
    std::vector<Vec2> GetMantraaScrollPositions(int count) const;
};

// The rounds. Each is judged only after its last tap, and a wrong one is played again with other symbols.
class MantraController : public Component {
public:
    Ref<MantraSpriteHolder> REQUIRED(mantraSpriteHolder);
    Ref<Mantraa> REQUIRED(mantraPrefab);
    Ref<MantraPositioner> REQUIRED(mantraPositioner);
    std::vector<int> FIELD(mantraasLevelCount); // the symbols of each level
    // All in seconds.
    float FIELD(mantraDisplayDuration, 2); // from their appearance until the first one vanishes
    float FIELD(mantraHideDelay, 1);       // before they appear, and between two that vanish
    float FIELD(mantraPlacementDelay, 1);  // from the vanishing of the last one until they are on the scrolls
    float FIELD(clearMantrasDelay, 0.8f);  // how long the symbols of a wrong round stay

    Ref<SoundClip> FIELD(sndCorrectMantraa); // heard at every tap
    Ref<SoundClip> FIELD(sndWrongMantraa);   // heard at the end of a wrong round

    bool CanDeal(int count) const;
    Routine Play(int level); // a round, until it has been judged
    bool IsRight() const { return std::ranges::is_sorted(mTapped); }
    void Clear(); // removes all symbols

private:
    void Deal(int count);
    void OnMantraSelect(int order);
    Routine Remove(Mantraas mantraas, float delay);
    void PlayOneShot(Ref<SoundClip> clip);

    Mantraas mMantraas;       // the mantras in the order in which they vanish
    std::vector<int> mTapped; // their indexes, in the order of the taps
    Called mAllTapped;
    MantraaState mMantraaState = MantraaState::NONE;
    SHOWN(mMantraaState);
};

} // namespace com::quarrow::ozc::lexingtonmonsterpuzzle
