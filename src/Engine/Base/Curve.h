#pragma once
#include "Engine/Base/Math.h"

#include <iterator>
#include <map>

namespace Engine {

// A value that changes along a way: pairs of a place and the value there, with straight lines between them. In content files it
// is written as [[0, 1], [0.8, 1], [1, 0]].
template <class T> using Curve = std::map<float, T>;

template <class T> T ValueAt(const Curve<T>& curve, float place, T empty = {}) {
    if (curve.empty())
        return empty;
    auto after = curve.lower_bound(place);
    if (after == curve.begin())
        return after->second;
    auto before = std::prev(after);
    if (after == curve.end())
        return before->second;
    return Lerp(before->second, after->second, (place - before->first) / (after->first - before->first));
}

} // namespace Engine
