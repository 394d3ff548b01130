#pragma once

// Four numbers from 0 to 31 in the four bytes of an int.
namespace Quarrow::Common::BitwiseUtility {

constexpr int Set(int finalValue, int value, int index) {
    int shift = (index & 3) * 8;
    return (finalValue & ~(31 << shift)) | value << shift;
}

constexpr int Get(int finalValue, int index) { return finalValue >> (index & 3) * 8 & 31; }

} // namespace Quarrow::Common::BitwiseUtility
