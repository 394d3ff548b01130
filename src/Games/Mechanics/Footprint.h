#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// The base of a place on which one cell of a block can lie.
class CellPlace : public Component {
public:
    bool IsOccupied() const { return mIsOccupied; }

private:
    friend class Footprint;
    bool mIsOccupied = false;
};

// The places that a block of several cells covers. When the player picks the block up, call Lift. When it is dropped, call Cover,
// and PutBack if that returns false.
class Footprint {
public:
    // Puts each cell on the place nearest to it. Returns false if one of these places isn't free, or if "holds" refuses it for
    // its cell. Then the block is still lifted from its old places.
    template <std::derived_from<CellPlace> Place, class Holds>
    bool Cover(const std::vector<Ref<Object>>& cells, const std::vector<Ref<Place>>& places, Holds holds) {
        Lift();
        std::vector<Ref<CellPlace>> below;
        for (const Ref<Object>& cell : cells) {
            auto nearest = std::ranges::min_element(places, {}, [&](const Ref<Place>& place) {
                return Distance(place->Owner()->BoardPosition(), cell->BoardPosition());
            });
            if (nearest == places.end() || (*nearest)->IsOccupied() || std::ranges::count(below, Ref<CellPlace>(*nearest)) > 0 ||
                !holds(*nearest, cell))
                return false;
            below.push_back(*nearest);
        }
        mPlaces = std::move(below);
        PutBack();
        return true;
    }
    void Lift() { SetOccupied(false); }
    void PutBack() { SetOccupied(true); }
    void Leave() { // forgets its places
        Lift();
        mPlaces.clear();
    }
    const std::vector<Ref<CellPlace>>& Places() const { return mPlaces; } // in the order of the cells

private:
    void SetOccupied(bool occupied) {
        for (const Ref<CellPlace>& place : mPlaces)
            place->mIsOccupied = occupied;
    }

    std::vector<Ref<CellPlace>> mPlaces;
};

} // namespace Games
