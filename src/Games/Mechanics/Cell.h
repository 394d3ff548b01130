#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A place on a grid, or a step from one to another. In content: [x, y].
struct Cell {
    int x = 0, y = 0;

    Cell operator+(Cell b) const { return {x + b.x, y + b.y}; }
    Cell operator-(Cell b) const { return {x - b.x, y - b.y}; }
    Cell& operator+=(Cell b) { return *this = *this + b; }
    Vec2 operator*(Vec2 cellSize) const { return {x * cellSize.x, y * cellSize.y}; }
    auto operator<=>(const Cell&) const = default;
};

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
