#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// The nearest component of a class at an object or above it. If there is none, the nearest one beside it, anywhere on the board.
// An inactive one is found only if no other is active: a designer may have left an old version on the board, switched off.
template <class T> Ref<T> FindOnBoard(const Object& from) {
    Ref<T> found = from.GetAbove<T>();
    Ref<Object> board = from.Board();
    for (bool inactiveToo : {false, true})
        for (const Object* object = &from; object && !found; object = object == board ? nullptr : object->Parent())
            found = object->GetBelow<T>(inactiveToo);
    return found;
}

// What Picture and Area of a piece return. Compiled only once, in Piece.cpp.
template <class T> Ref<T> FindOwn(const Object& piece, Ref<T>& found);

// The base of the other classes on a board. Game() is the puzzle, or another class that a piece reports to, wherever it is on the
// board: class Book : public Piece<BookshelfPuzzleManager>
template <class Entry, class Base = Component> class Piece : public Base {
public:
    // What it looks like, and where it is touched: the first picture and the first collider on its object or below it. One that
    // is hidden at first, as a light may be, counts only if there is no other. A class overrides them if content can name others.
    virtual Ref<SpriteRenderer> Picture() const { return FindOwn(*this->Owner(), mPicture); }
    virtual Ref<Collider> Area() const { return FindOwn(*this->Owner(), mArea); }

protected:
    Ref<Entry> Game() const {
        if (Ref<Entry> above = this->Owner()->template GetAbove<Entry>())
            return above;
        if (!mGame)
            mGame = FindOnBoard<Entry>(*this->Owner());
        return mGame;
    }

private:
    mutable Ref<Entry> mGame; // searching the whole board each time would be slow
    mutable Ref<SpriteRenderer> mPicture;
    mutable Ref<Collider> mArea;
};

// The piece to which a collider belongs: the nearest object that has a class of the game, from the collider's own object upwards.
// So a slot isn't found through the piece that stands in it.
Ref<Object> PieceOf(const Collider& collider);

// The front-most piece of one kind whose collider covers a place in the world, if there is one: PieceAt<Dot>(event.world)
template <class T> Ref<T> PieceAt(Vec2 place, const ColliderFilter& filter = {}) {
    for (const Ref<Collider>& other : CollidersAt(place, filter))
        if (Ref<T> piece = PieceOf(*other)->template Get<T>())
            return piece;
    return nullptr;
}

// The pieces of one kind that a collider touches, the front-most first. Tells where a dragged piece was dropped.
template <class T> std::vector<Ref<T>> Touching(const Collider& collider, const ColliderFilter& filter = {}) {
    std::vector<Ref<T>> pieces;
    for (const Ref<Collider>& other : CollidersTouching(collider, filter))
        if (Ref<T> piece = PieceOf(*other)->template Get<T>(); piece && !std::ranges::count(pieces, piece))
            pieces.push_back(piece);
    return pieces;
}

// While this exists, a piece lies in front of others with the same order. For the routine in which it glides past them.
class OnTop {
public:
    explicit OnTop(Ref<Object> piece) : mPiece(piece), mDepth(piece->LocalDepth()) { piece->SetLocalDepth(mDepth - 1); }
    OnTop(const OnTop&) = delete;
    ~OnTop() {
        if (mPiece)
            mPiece->SetLocalDepth(mDepth);
    }

private:
    Ref<Object> mPiece;
    float mDepth;
};

// Switches a light on, or off with all that hangs below it. If the player can touch it, as when a key is its own light, only its
// picture goes out.
void SetLit(Ref<SpriteRenderer> light, bool lit);

} // namespace Games
