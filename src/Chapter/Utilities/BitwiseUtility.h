#pragma once

// Packs four numbers into the four bytes of an int. Get reads only numbers up to 31. Set can also write larger ones, up to 255,
// but only into a byte that is still 0.
namespace Quarrow::Common::BitwiseUtility {

constexpr int Set(int finalValue, int value, int index) {
    int shift = (index & 3) * 8;
    return (finalValue & ~(31 << shift)) | value << shift;
}

constexpr int Get(int finalValue, int index) { return finalValue >> (index & 3) * 8 & 31; }

} // namespace Quarrow::Common::BitwiseUtility
