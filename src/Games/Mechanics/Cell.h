#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A place on a grid, or a step from one to another. In content: [x, y].
struct Cell {
    int x = 0, y = 0;

    Cell operator+(Cell b) const { return {x + b.x, y + b.y}; }
    Cell operator-(Cell b) const { return {x - b.x, y - b.y}; }
    Cell operator-() const { return {-x, -y}; }
    Cell operator*(int times) const { return {x * times, y * times}; }
    Cell& operator+=(Cell b) { return *this = *this + b; }
    Vec2 operator*(Vec2 cellSize) const { return {x * cellSize.x, y * cellSize.y}; }
    auto operator<=>(const Cell&) const = default;

    int Dot(Cell step) const { return x * step.x + y * step.y; } // how far it lies in the direction of a step
};

// The steps to the neighbours that share a side, and to all eight. Each list goes once round, beginning along x.
inline constexpr std::array<Cell, 4> cSideSteps = {{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
inline constexpr std::array<Cell, 8> cAllSteps = {{{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}}};

} // namespace Games

template <> struct Engine::Codec<Games::Cell> {
    using Pair = std::array<int, 2>;
    static void Read(Games::Cell& value, const Json& json, Reader& reader) {
        Pair pair = {value.x, value.y};
        Codec<Pair>::Read(pair, json, reader);
        value = {pair[0], pair[1]};
    }
    static void Write(const Games::Cell& value, Json& json) { Codec<Pair>::Write({value.x, value.y}, json); }
};
