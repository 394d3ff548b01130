/*
 * Lets coloured drops fall and piles up what the plate catches. Each DropSource spawns droplets in
 * a loop until the puzzle is solved; a Droplet that meets the plate hands over its colour and
 * destroys itself. Plate keeps the pile in currentSequence, and the disk at each index shows the
 * entry at the same index, so both must change together. A full pile either completes the puzzle
 * or starts the timer mFail, which empties the plate.
 */
#include "LismoreWaterDrop.h"

namespace Quarrow::Puzzles::LismoreWaterdroppuzzle {

COMPONENT(WaterDropHandler)
COMPONENT(Disk)
COMPONENT(Plate)
COMPONENT(Droplet)
COMPONENT(DropSource)

bool WaterDropHandler::SetUp() {
    if (!plate->SetUp())
        return WrongData("the plate needs a winning colour for each disk");
    for (const Ref<DropSource>& source : Owner()->GetAllBelow<DropSource>())
        if (source->colorId < 0 || source->colorId > cClear)
            return WrongData("{} needs a colorId from 0 to {}", source->Who(), cClear);
    return true;
}

void WaterDropHandler::LayOut() {
    plate->Clear();
    for (const Ref<DropSource>& source : Owner()->GetAllBelow<DropSource>())
        source->Schedule(source->Spout());
}

void WaterDropHandler::ShowReset() { plate->OnFail(); }

void WaterDropHandler::Opened() { SetTouchable(plate->minigamecolllider, false); }

void WaterDropHandler::ShowSolved() { plate->SkipPuzzle(); }

void WaterDropHandler::Solved() { SetTouchable(plate->minigamecolllider, true); }

// An unsolved pile is given up on closing, while a solved one stays on the plate.
void WaterDropHandler::Closed() {
    if (IsSolved())
        return;
    plate->OnFail();
    SetTouchable(plate->minigamecolllider, true);
}

// ---- The plate ----

void Disk::Show(Ref<Sprite> picture, Ref<Sprite> flash) {
    Owner()->SetActive(true);
    Picture()->_Sprite = picture;
    if (!effect)
        return;
    effect->_Sprite = flash;
    effect->_Color.a = 1;
    Play(FadeTo(effect, 0, 0.5f));
}

void Disk::Hide() {
    // Stops a flash that Show has started and that may not have faded out yet.
    TweensOf(effect).Kill();
    Owner()->SetActive(false);
}

// Empty entries go first, so that only real disks are counted against the winning colours. Those
// must lie below cClear, since a clear drop never stays on the pile.
bool Plate::SetUp() {
    std::erase(disks, nullptr);
    return !disks.empty() && winningSequence.size() == disks.size() && AreIndexes(winningSequence, cClear);
}

void Plate::OnDropCollision(int color) {
    // In both cases the pile is full, and one more disk would make disks.at throw in Add.
    if (IsResetting() || Game()->IsSolved())
        return;
    Game()->PlaySound(waterdrop);
    if (color == cClear)
        TakeTop();
    else
        Add(color);
}

void Plate::TakeTop() {
    if (currentSequence.empty())
        return;
    // After the pop the new size is the index of the disk to hide: of three disks, disks[2] goes.
    currentSequence.pop_back();
    Ref<Disk> top = disks[currentSequence.size()];
    SetPicture(top->effect, EntryOf(allEffect, cClear));
    top->Hide();
}

void Plate::Add(int color) {
    // The size before the push is the index of the next free disk and also picks the picture's
    // size. With two colours on the plate, the third disk gets allSizes entry 2.
    const size_t place = currentSequence.size();
    disks.at(place)->Show(EntryOf(EntryOf(allColor, color).allSizes, place), EntryOf(allEffect, color));
    currentSequence.push_back(color);
    if (currentSequence.size() == disks.size())
        CheckWin();
}

void Plate::CheckWin() {
    if (currentSequence == winningSequence)
        return Game()->Completed();
    SetShown(wrongSign, true);
    mFail = After(1, [this] { OnFail(); });
}

void Plate::Clear() {
    // Without this, the timer of an earlier wrong pile could wipe a newly started one.
    mFail.Stop();
    SetShown(wrongSign, false);
    currentSequence.clear();
    for (const Ref<Droplet>& droplet : Game()->Owner()->GetAllBelow<Droplet>())
        droplet->Owner()->Destroy();
}

void Plate::OnFail() {
    Clear();
    std::ranges::for_each(disks, &Disk::Hide);
}

void Plate::SkipPuzzle() {
    OnFail();
    // These colours take the same way as caught drops, so a 3 among them would take a disk off
    // again.
    std::ranges::for_each(colorids, [this](int color) { OnDropCollision(color); });
}

// ---- The drops ----

Routine DropSource::Spout() {
    co_await Seconds(2);
    // The first drop comes after 2 + gap seconds, later ones at random intervals. The test follows
    // each wait, so a puzzle solved during it gets no further drop.
    for (co_await Seconds(gap); !Game()->IsSolved(); co_await Seconds(Random::Int(2, 7)))
        Spawn(drop, Owner()->Parent(), Owner()->LocalPosition())->Fall(colorId, dropSprite);
}

void Droplet::Fall(int color, Ref<Sprite> picture) {
    colorId = color;
    Picture()->_Sprite = picture;
    // A drop that nobody catches removes itself at the end of its fall.
    Play(LocalMoveYTo(Owner(), -depth, 3, {.ease = Ease::InQuad, .relative = true, .complete = [this] { Owner()->Destroy(); }}));
}

void Droplet::OnOverlapEnter(const Overlap& overlap) {
    Ref<Plate> plate = PieceOf(*overlap.other)->Get<Plate>();
    if (plate && plate->Area()->Owner() == overlap.other->Owner()) { // another collider may be larger, to grip the plate by
        plate->OnDropCollision(colorId);
        Owner()->Destroy();
    }
}

} // namespace Quarrow::Puzzles::LismoreWaterdroppuzzle
