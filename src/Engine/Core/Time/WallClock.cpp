/*
 * Supplies a date and time that can be moved, and converts time spans and dates to and from JSON
 * text. In a play, the device's clock is read once at construction and the unscaled time of the
 * frames is added to it; otherwise each request reads the device. Both Read functions go through a
 * text with one Scanner, which remembers mistakes, so they check for success only at the end and
 * leave the value unchanged on failure.
 */
#include "Engine/Core/Time/WallClock.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/World.h"

#include <ctime>
#include <fmt/format.h>

namespace Engine {

using namespace std::chrono;

static DateTime DeviceTime() { return floor<TimeSpan>(system_clock::now()); }
static TimeSpan SinceFirstFrame() { return round<TimeSpan>(duration<double>(World::Current().UnscaledNow())); }

WallClock& WallClock::Current() { return World::Current().Part<WallClock>(); }
// The frames' time so far is subtracted because Running adds it again. So a clock created in the
// middle of a play starts at the device's present time.
WallClock::WallClock() : mFirstFrame(DeviceTime() - SinceFirstFrame()) {}

DateTime WallClock::Running() const { return World::Current().IsPlayed() ? mFirstFrame + SinceFirstFrame() : DeviceTime(); }

// ---- As text ----

namespace {
// Reads a text from its beginning. After the first mistake, everything fails.
class Scanner {
public:
    explicit Scanner(const Json& json) : mText(json.is_string() ? json.get<std::string>() : "") {}
    bool IsAtEnd() const { return mAt == mText.size(); }
    bool IsGood() const { return mGood && IsAtEnd(); }
    bool Takes(char c) { return !IsAtEnd() && mText[mAt] == c && ++mAt; }

    // Reading stops as soon as the number exceeds the highest one, so a long row of digits can't
    // overflow. The number of digits is free: "8" and "08" are the same.
    int Number(int highest, char before = 0) {
        mGood &= (!before || Takes(before)) && IsAtDigit();
        int number = 0;
        while (IsAtDigit() && number <= highest)
            number = number * 10 + (mText[mAt++] - '0');
        mGood &= number <= highest;
        return number;
    }

    TimeSpan AfterHours() { // ":30:00.250"
        TimeSpan time = minutes(Number(59, ':'));
        time += seconds(Number(59, ':'));
        // The digits count 100, 10 and 1 ms, and further ones 0: ".25" gives 250 ms, and so does
        // ".2500001".
        if (Takes('.'))
            for (int worth = 100; IsAtDigit(); worth /= 10)
                time += TimeSpan((mText[mAt++] - '0') * worth);
        return time;
    }

private:
    bool IsAtDigit() const { return !IsAtEnd() && mText[mAt] >= '0' && mText[mAt] <= '9'; }

    std::string mText;
    size_t mAt = 0;
    bool mGood = true;
};
} // namespace

static std::string TimeOfDay(TimeSpan time) {
    hh_mm_ss parts(time);
    std::string text = fmt::format("{:02}:{:02}:{:02}", parts.hours().count(), parts.minutes().count(), parts.seconds().count());
    return parts.subseconds().count() ? fmt::format("{}.{:03}", text, parts.subseconds().count()) : text;
}

static minutes LocalOffset(DateTime time) {
    std::time_t moment = floor<seconds>(time).time_since_epoch().count();
    std::tm local{};
    localtime_r(&moment, &local);
    return minutes(local.tm_gmtoff / 60);
}

void Codec<TimeSpan>::Read(TimeSpan& value, const Json& json, Reader& reader) {
    Scanner text(json);
    int sign = text.Takes('-') ? -1 : 1;
    TimeSpan span = hours(text.Number(99'999'999));
    // A point shows that the first number was days: "2.08:00:00" is 2 * 24 + 8 = 56 hours. Without
    // days, the hours may exceed 23.
    if (text.Takes('.'))
        span = span * 24 + hours(text.Number(23));
    span += text.AfterHours();
    if (text.IsGood())
        value = sign * span;
    else
        reader.Wrong("expected a time span: \"08:00:00\"");
}

void Codec<TimeSpan>::Write(const TimeSpan& value, Json& json) {
    // Splits the absolute value, as rounding down a negative one would give a day too many. -56
    // hours become 2 days and 8 hours, written as "-2.08:00:00".
    days whole = floor<days>(abs(value));
    json =
        (value.count() < 0 ? "-" : "") + (whole.count() ? fmt::format("{}.", whole.count()) : "") + TimeOfDay(abs(value) - whole);
}

void Codec<DateTime>::Read(DateTime& value, const Json& json, Reader& reader) {
    Scanner text(json);
    // The braces matter: they guarantee that year, month and day are read from left to right.
    year_month_day date{year(text.Number(9999)), month(text.Number(12, '-')), day(text.Number(31, '-'))};
    DateTime time = sys_days(date) + hours(text.Number(23, 'T'));
    time += text.AfterHours();
    if (text.IsAtEnd()) {
        // Without a zone, the text is local time. The offset depends on the moment, which isn't
        // known yet, so a first guess gives the moment at which the final offset is looked up.
        // This matters near a change to or from daylight saving time.
        time -= LocalOffset(time - LocalOffset(time));
    } else if (!text.Takes('Z')) {
        int sign = text.Takes('-') ? -1 : 1;
        // Local time is ahead of UTC by the offset, so it is subtracted: 04:00 at +02:00 is 02:00
        // UTC. A minus has been taken already, but a plus is still required here.
        time -= sign * hours(text.Number(23, sign > 0 ? '+' : 0));
        time -= sign * minutes(text.Number(59, ':'));
    }
    if (text.IsGood() && date.ok())
        value = time;
    else
        reader.Wrong("expected a date and time: \"2024-05-01T18:00:00+02:00\"");
}

void Codec<DateTime>::Write(const DateTime& value, Json& json) {
    minutes offset = LocalOffset(value);
    sys_days midnight = floor<days>(value + offset);
    year_month_day date(midnight);
    json = fmt::format("{:04}-{:02}-{:02}T{}{}{}", int(date.year()), unsigned(date.month()), unsigned(date.day()),
                       TimeOfDay(value + offset - midnight), offset.count() < 0 ? '-' : '+', TimeOfDay(abs(offset)).substr(0, 5));
}

} // namespace Engine
