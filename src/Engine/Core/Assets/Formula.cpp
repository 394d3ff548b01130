/*
 * Evaluates a formula in two attempts. The whole text is first looked up as a name, whose value
 * may be JSON of any type; otherwise it is calculated as a number. The calculator descends from
 * Sum to Product to Factor, which calls Sum again for brackets, and all three move the same
 * position through the text.
 */
#include "Engine/Core/Assets/Formula.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

// Follows the parts between the dots one level at a time: with value = [4, "a"], "value.1" gives
// "a". An index must be written plainly, so "01" finds nothing. The result points into values.
const Json* Lookup(std::string_view name, const Json& values) {
    const Json* found = &values;
    for (size_t begin = 0, end; found && begin <= name.size(); begin = end + 1) {
        end = std::min(name.find('.', begin), name.size());
        std::string part(name.substr(begin, end - begin));
        size_t index = std::strtoul(part.c_str(), nullptr, 10);
        if (found->is_array())
            found = part == std::to_string(index) && index < found->size() ? &(*found)[index] : nullptr;
        else
            found = found->contains(part) ? &(*found)[part] : nullptr;
    }
    return found;
}

// A part that can't be read has the value NaN, so the result is NaN too.
class Calculator {
public:
    Calculator(std::string_view text, const Json& values) : mText(text), mValues(values) { std::erase(mText, ' '); }
    // Text left over, as in "n+1)", gives nothing, and so does an infinite result such as n/0.
    // Without a name there is no result either, so a plain {0} stays text.
    std::optional<Json> Result() {
        double result = Sum();
        return mNamesValue && mAt == mText.size() && std::isfinite(result) ? std::optional(NumberAsJson(result)) : std::nullopt;
    }

private:
    // At the end of the text this reads the string's terminating zero, which matches no sign, so
    // no bounds check is needed.
    bool Take(char sign) { return mText[mAt] == sign && ++mAt; }
    // Looping keeps the order from left to right: with n = 3, n-1-1 is (3-1)-1 = 1.
    double Sum() {
        for (double sum = Product();;) {
            if (Take('+'))
                sum += Product();
            else if (Take('-'))
                sum -= Product();
            else
                return sum;
        }
    }
    // With n = 3, (0-1)%n is -1 - 3 * floor(-1/3) = -1 + 3 = 2.
    double Product() {
        for (double product = Factor();;) {
            if (Take('*'))
                product *= Factor();
            else if (Take('/'))
                product /= Factor();
            else if (Take('%'))
                product = Remainder(product, Factor());
            else
                return product;
        }
    }
    // Never negative, so that (i - 1) % count is the last entry if i is 0.
    static double Remainder(double a, double b) { return a - b * std::floor(a / b); }
    double Factor() {
        if (Take('-'))
            return -Factor();
        if (Take('(')) {
            double inner = Sum();
            return Take(')') ? inner : NAN;
        }
        // A word runs up to the next sign, so a name containing "-" works only as the whole
        // formula, and 1e-5 is not read as one number.
        size_t end = std::min(mText.find_first_of("+-*/%()", mAt), mText.size());
        std::string word = mText.substr(mAt, end - mAt);
        mAt = end;
        const Json* value = Lookup(word, mValues);
        mNamesValue |= value != nullptr;
        Json number = value ? *value : Json::parse(word, nullptr, false);
        return number.is_number() ? number.get<double>() : NAN;
    }

    std::string mText;
    const Json& mValues;
    size_t mAt = 0;
    bool mNamesValue = false;
};

} // namespace

std::optional<Json> Evaluate(std::string_view formula, const Json& values) {
    if (const Json* value = Lookup(formula, values))
        return std::optional<Json>(std::in_place, *value);
    // Each nested bracket or minus takes a character, so the limit also bounds how deep Factor
    // recurses.
    return formula.size() <= 200 ? Calculator(formula, values).Result() : std::nullopt;
}

// Below 1e15 a double holds whole numbers exactly and the cast can't overflow.
Json NumberAsJson(double number) {
    return number == std::floor(number) && std::abs(number) < 1e15 ? Json(static_cast<int64_t>(number)) : Json(number);
}

} // namespace Engine
