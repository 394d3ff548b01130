/*
 * Lets the player connect four wires to four sockets in two taps, and judges each connection as it
 * is made. TapWire marks a wire as chosen; TapSocket then plugs it in, or pulls out the wire that
 * is already there. Each wire holds its own socket in _ConnectedDropPoint, and lights, drawing and
 * verdict follow from that. Holders, sockets and wires share one index, which SetUp enforces
 * because the code uses it to reach into the lists.
 */
#include "BangaloreColorWires.h"

namespace Quarrow::BX::Puzzles::BangaloreColorMatchingPuzzle {

COMPONENT(DropPoint)
COMPONENT(WireEntity)
COMPONENT(Holder)
COMPONENT(BangalorePuzzleManager)

static constexpr int cWires = 4;

void DropPoint::OnPointerClick(PointerEvent&) { Game()->TapSocket(_DropIndex); }

void WireEntity::OnPointerClick(PointerEvent&) { Game()->TapWire(this); }

// ShowRoute takes the first child of a route and its renderer without a test, so SetUp relies on
// this check.
bool WireEntity::HasRoutes(size_t count) const {
    return _SubWiresSpR.size() >= count && std::ranges::all_of(_SubWiresSpR, [](const Ref<SpriteRenderer>& route) {
               return route && route->Owner()->Child(0) && route->Owner()->Child(0)->Get<SpriteRenderer>();
           });
}

void WireEntity::AssignColorToWires(Color color) {
    for (const Ref<SpriteRenderer>& route : _SubWiresSpR)
        route->_Color = color;
}

// Has to run before the wire is first plugged in. Its own route is also the way to the socket of
// that index, and PlugInto changes its length and moves its plug.
void WireEntity::RecordRest() {
    mRestLength = _SubWiresSpR[_WireIndex]->DrawnSize().y;
    mRestPlugY = _SubWiresSpR[_WireIndex]->Owner()->Child(0)->LocalPosition().y;
}

void WireEntity::PlugInto(int drop, float length) {
    _ConnectedDropPoint = drop;
    // The plug sits at the lower end of the cable: a length of 4 puts it at -4. Order 3, with 4
    // for the plug, lifts the wire over those at rest, which have 1 and 2.
    ShowRoute(drop, length, -length, 3);
}

void WireEntity::ResetWireEntity() {
    _ConnectedDropPoint.reset();
    // At rest the plug returns to its recorded height, which need not be the negative of the
    // length.
    ShowRoute(_WireIndex, mRestLength, mRestPlugY, 1);
}

void WireEntity::ShowRoute(int route, float length, float plugY, int order) {
    Ref<SpriteRenderer> cable = _SubWiresSpR[route];
    ShowOnly(_SubWiresSpR, cable);
    cable->_Size = {cable->DrawnSize().x, length};
    cable->_Order = order;
    Ref<Object> plug = cable->Owner()->Child(0);
    plug->SetLocalPosition({plug->LocalPosition().x, plugY});
    plug->Get<SpriteRenderer>()->_Order = order + 1;
}

void WireEntity::FeedbackOnSelection() { Play(ShakeScale(Owner(), {0.1f, 0.1f}, 0.1f, {.aSecond = 1, .randomness = 0})); }

void Holder::InitializeEntities() {
    _MainWireEntity->AssignColorToWires(wireColor);
    _MainWireEntity->RecordRest();
}

void Holder::ShowFeedbackLight(Ref<Sprite> light) { SetPicture(feedbackLight, light); }

void Holder::ShowSparksParticle() {
    // Hiding first restarts the effect and stops the timer of an earlier one, which would
    // otherwise cut the new sparks short.
    SetParticlesState(false);
    SetParticlesState(true);
    if (_SparksParticle)
        mSparksEnd = After(_SparksParticle->_Duration, [this] { SetParticlesState(false); });
}

void Holder::SetParticlesState(bool shown) {
    mSparksEnd.Stop();
    SetShown(_SparksParticle, shown);
}

BangalorePuzzleManager::BangalorePuzzleManager()
    : GuidedPuzzle({.id = "Bangalore-ColorMatching", .completion = cButtonsBackBetween},
                   {.early = {{HelpTimer::Help::Hint, 18}}, .countsWhileOpening = true}) {}

bool BangalorePuzzleManager::SetUp() {
    // As a permutation, _FinalIndexes gives each wire a socket of its own, so all four can be
    // right together.
    if (_AllHolders.size() != cWires || _SpriteSizeY.size() < cWires || !IsPermutation(_FinalIndexes, cWires))
        return WrongData("_AllHolders, _SpriteSizeY and _FinalIndexes need {} entries each, and no socket twice", cWires);
    for (int i = 0; i < cWires; i++) {
        Ref<Holder> holder = _AllHolders[i];
        if (!holder || holder->_DropPoint->_DropIndex != i || holder->_MainWireEntity->_WireIndex != i ||
            !holder->_MainWireEntity->HasRoutes(cWires))
            return WrongData("_AllHolders[{}] needs the socket and the wire of that index, with {} routes and plugs", i, cWires);
        holder->InitializeEntities();
    }
    return true;
}

void BangalorePuzzleManager::LayOut() {
    Select(nullptr);
    for (const Ref<Holder>& holder : _AllHolders) {
        // Only the connection is forgotten here. Putting the cables back and turning off the
        // lights is left to ShowReset.
        holder->_MainWireEntity->_ConnectedDropPoint.reset();
        holder->SetParticlesState(false);
    }
}

void BangalorePuzzleManager::ShowReset() {
    for (const Ref<Holder>& holder : _AllHolders) {
        holder->_MainWireEntity->ResetWireEntity();
        holder->ResetFeedbackLight();
    }
}

void BangalorePuzzleManager::TapWire(Ref<WireEntity> wire) {
    if (!TakesMoves())
        return;
    PlaySound(_WireTouch);
    Select(wire);
    wire->FeedbackOnSelection();
}

void BangalorePuzzleManager::TapSocket(int drop) {
    if (!TakesMoves())
        return;
    Ref<WireEntity> selected = mSelectedWire;
    // The choice ends with any tap on a socket, even a taken one. The copy above keeps the wire
    // for Connect.
    Select(nullptr);
    auto wires = Wires();
    // A wire that isn't plugged in has an empty value, which equals no socket, so only a wire in
    // this very socket is found.
    if (auto plugged = std::ranges::find(wires, drop, &WireEntity::_ConnectedDropPoint); plugged != wires.end()) {
        PlaySound(_WireTouch);
        Release(**plugged);
        (*plugged)->FeedbackOnSelection();
    } else if (selected)
        Connect(*selected, drop);
}

void BangalorePuzzleManager::Select(Ref<WireEntity> wire) {
    mSelectedWire = wire;
    // With a null wire no mark matches, so all are hidden.
    for (const Ref<WireEntity>& each : Wires())
        SetShown(each->_SelectedMark, each == wire);
}

void BangalorePuzzleManager::Connect(WireEntity& wire, int drop) {
    // A wire that moves straight from one socket to another must first put out the light at the
    // old one. The new socket is free, as TapSocket has checked.
    Release(wire);
    // The length belongs to the socket, whichever wire goes there.
    wire.PlugInto(drop, _SpriteSizeY[drop]);
    bool isRight = CheckIfValidConnection(wire);
    _AllHolders[drop]->ShowFeedbackLight(_FeedbackLights[isRight ? 0 : 1]);
    _AllHolders[drop]->ShowSparksParticle();
    PlaySound(_WireClick);
    if (isRight)
        PlaySound(_CorrectConnection);
    if (std::ranges::all_of(Wires(), [this](const Ref<WireEntity>& each) { return CheckIfValidConnection(*each); }))
        Completed();
}

void BangalorePuzzleManager::Release(WireEntity& wire) {
    // The light has to go out first, because the reset below forgets which socket it was.
    if (wire._ConnectedDropPoint)
        _AllHolders[*wire._ConnectedDropPoint]->ResetFeedbackLight();
    wire.ResetWireEntity();
}

bool BangalorePuzzleManager::CheckIfValidConnection(const WireEntity& wire) const {
    // If _FinalIndexes began with 2, wire 0 would be right only in socket 2. A loose wire is never
    // right, so the puzzle can't complete before all four are plugged in.
    return wire._ConnectedDropPoint == _FinalIndexes[wire._WireIndex];
}

} // namespace Quarrow::BX::Puzzles::BangaloreColorMatchingPuzzle
