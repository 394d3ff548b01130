/*
 * Runs one round of the memory game as a single coroutine, MantraController::Play. It deals
 * symbols in a random choice, scatters them over cells, hides them one after another, sets them
 * out on shuffled scrolls and waits for the taps. A symbol's index in mMantraas is both its place
 * in the vanishing order and the number that its tap reports. So the round is judged just by
 * whether the reported numbers came in rising order. Ask CanDeal first, because Play itself
 * doesn't check that there are enough sprites, cells and scrolls.
 */
#include "Mantras.h"

#include "App/Sound/OptionalSound.h"

namespace com::quarrow::ozc::lexingtonmonsterpuzzle {

DATA_ASSET(MantraSpriteHolder)
COMPONENT(Mantraa, OnHideCompleted)
COMPONENT(MantraPositioner)
COMPONENT(MantraController)

std::vector<MantraSprite> MantraSpriteHolder::GetRandomMantraSprites(int count) const {
    // Shuffles a copy, so the asset keeps its order. A count above the number of sprites would
    // make resize add empty ones; CanDeal rules that out.
    std::vector<MantraSprite> sprites = mantraSprites;
    ArrayExtension::Shuffle(sprites);
    sprites.resize(count);
    return sprites;
}

// ---- A symbol ----

void Mantraa::Init(const MantraSprite& mantraSprite, std::function<void()> onSelect) {
    symbolSpriteRenderer->_Sprite = mantraSprite.NormalSprite;
    mSelectedSprite = mantraSprite.SelectedSprite;
    mWhenSelected = std::move(onSelect);
}

// Only from here on can the symbol be tapped, so a tap during the showing or vanishing has no
// effect.
void Mantraa::PlaceOnScroll(Vec2 position) {
    IsHidden = false;
    mIsSelectable = true;
    Owner()->SetBoardPosition(position);
    Get<Animator>()->SetTrigger("place");
}

void Mantraa::OnPointerClick(PointerEvent&) {
    // TakesInput comes first, so a tap that is refused doesn't use up the symbol. The exchange
    // lets each symbol report once per placement, which keeps mTapped free of duplicates.
    if (!Game()->TakesInput() || !std::exchange(mIsSelectable, false))
        return;
    symbolSpriteRenderer->_Sprite = mSelectedSprite;
    mWhenSelected();
}

// ---- Their places ----

// The first scroll is the middle one, which four symbols leave empty.
static int FirstScroll(int count) { return count == 4 ? 1 : 0; }

// Four symbols need five scrolls, as they start at the second one: 1 + 4 = 5. Three rows and three
// columns give 9 - 1 = 8 cells.
bool MantraPositioner::HasRoomFor(int count) const {
    return count <= std::ssize(Cells()) && FirstScroll(count) + count <= std::ssize(scrolls);
}

// All cells except for the middle one, where the snake is.
std::vector<Box> MantraPositioner::Cells() const {
    std::vector<Box> cells;
    for (size_t column = 0; column < xRange.size(); column++)
        for (size_t row = 0; row < yRange.size(); row++)
            if (column != 1 || row != 1)
                cells.push_back({{xRange[column].x, yRange[row].x}, {xRange[column].y, yRange[row].y}});
    return cells;
}

// Each symbol gets a shuffled cell of its own and a random point in it, so no two share a cell.
void MantraPositioner::Position(const Mantraas& mantraas) const {
    std::vector<Box> cells = Cells();
    ArrayExtension::Shuffle(cells);
    for (size_t i = 0; i < mantraas.size(); i++) {
        const Box& cell = cells.at(i);
        mantraas[i]->Owner()->SetLocalPosition({Random::Float(cell.min.x, cell.max.x), Random::Float(cell.min.y, cell.max.y)});
    }
}

void MantraPositioner::PositionOnScrolls(const Mantraas& mantraas) const {
    const std::vector<Vec2> places = GetMantraaScrollPositions(std::ssize(mantraas));
    for (size_t i = 0; i < mantraas.size(); i++)
        mantraas[i]->PlaceOnScroll(places[i]);
}

// The shuffle keeps the scrolls from giving away the order. Three symbols use scrolls 0 to 2, four
// use 1 to 4.
std::vector<Vec2> MantraPositioner::GetMantraaScrollPositions(int count) const {
    std::vector<Vec2> places;
    for (int i = 0; i < count; i++)
        places.push_back(scrolls.at(FirstScroll(count) + i)->BoardPosition());
    ArrayExtension::Shuffle(places);
    return places;
}

// ---- The rounds ----

bool MantraController::CanDeal(int count) const {
    // The Animator is required because hiding, placing and showing a wrong round all set triggers
    // on it.
    return count > 0 && count <= std::ssize(mantraSpriteHolder->mantraSprites) && mantraPositioner->HasRoomFor(count) &&
           mantraPrefab->Get<Animator>();
}

Routine MantraController::Play(int level) {
    // The level must be a valid index of mantraasLevelCount; it isn't checked here.
    Deal(mantraasLevelCount[level]);
    mMantraaState = MantraaState::START;
    co_await Seconds(mantraHideDelay);
    mantraPositioner->Position(mMantraas);
    ShowAll(mMantraas, true);
    mMantraaState = MantraaState::POSITIONED;
    co_await Seconds(mantraDisplayDuration);
    // Walks over a copy, since Clear may empty mMantraas while the loop waits between two symbols.
    for (Ref<Mantraa> mantraa : Mantraas(mMantraas)) {
        mantraa->Hide();
        co_await Seconds(mantraHideDelay);
    }
    mMantraaState = MantraaState::HIDDEN;
    co_await Seconds(mantraPlacementDelay);
    mantraPositioner->PositionOnScrolls(mMantraas);
    mMantraaState = MantraaState::PLACED;
    co_await mAllTapped;
    // Taps 0, 1, 2 are right; 0, 2, 1 are wrong, which shows only after the third tap.
    if (IsRight()) {
        co_await Seconds(0.1);
        Puzzle::PlayNextLevelAudio();
        Clear();
    } else {
        PlayOneShot(sndWrongMantraa);
        std::ranges::for_each(mMantraas, &Mantraa::ShowWrong);
        // The exchange empties mMantraas at once, so the next Deal numbers its symbols from 0
        // again although the old ones are still on the board.
        Schedule(Remove(std::exchange(mMantraas, {}), clearMantrasDelay)); // the next round may begin meanwhile
    }
}

void MantraController::Deal(int count) {
    // Taps left from the round before would count towards this round's total and spoil its order.
    mTapped.clear();
    mAllTapped = {};
    for (const MantraSprite& sprite : mantraSpriteHolder->GetRandomMantraSprites(count)) {
        const int order = std::ssize(mMantraas);
        Ref<Mantraa> mantraa = Spawn(mantraPrefab, mantraPositioner->Owner());
        mantraa->Init(sprite, [this, order] { OnMantraSelect(order); });
        mantraa->Owner()->SetActive(false);
        mantraa->Owner()->SetName(std::to_string(order));
        mMantraas.push_back(mantraa);
    }
}

// Only notes the tap; the judging is left to Play, which resumes once as many taps as symbols are
// in.
void MantraController::OnMantraSelect(int order) {
    mTapped.push_back(order);
    PlayOneShot(sndCorrectMantraa);
    if (mTapped.size() < mMantraas.size())
        return;
    mMantraaState = MantraaState::NONE;
    mAllTapped();
}

// Takes the list by value, because the caller's is gone by the end of the delay. A Clear in the
// meantime may have destroyed the symbols, hence the check of each.
Routine MantraController::Remove(Mantraas mantraas, float delay) {
    co_await Seconds(delay);
    for (const Ref<Mantraa>& mantraa : mantraas)
        if (mantraa)
            mantraa->Owner()->Destroy();
}

// Also those of a wrong round that are still waiting for their removal.
void MantraController::Clear() {
    mMantraaState = MantraaState::NONE;
    mMantraas.clear();
    for (const Ref<Mantraa>& mantraa : mantraPositioner->Owner()->GetAllBelow<Mantraa>(true))
        mantraa->Owner()->Destroy();
}

void MantraController::PlayOneShot(Ref<SoundClip> clip) { PlayOnceIfSet(Get<SoundSource>(), clip); }

} // namespace com::quarrow::ozc::lexingtonmonsterpuzzle
