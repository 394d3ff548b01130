/*
 * Reads a picture's size and settings at once, but its pixels only when a texture or an outline
 * needs them. The size comes first, because the boxes of the parts are checked against it, and
 * ArrangeSheet needs the checked boxes. In mParts the empty name stands for the whole picture.
 * Decode is the source of all pixels: DrawSheet copies the named parts out of its result, and
 * TracedOutline traces them. A missing or broken file goes through Break, which empties mFile and
 * so makes Decode paint a chequered square.
 */
#include "Engine/Drawing/Picture.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/Drawing/ImageFile.h"
#include "Engine/Drawing/Outline.h"

#include <algorithm>

namespace Engine {

ASSET(Picture, [](const std::string& address, const std::string& askedBy) -> std::shared_ptr<Asset> {
    return std::make_shared<Picture>(address, askedBy);
})

Picture::Picture(const std::string& address, const std::string& askedBy)
    : mName(address), mAskedBy(askedBy), mFile(Assets::Current().FindFile(address)) {
    if (mFile)
        ReadSize();
    else
        Break("there is no such picture");
    // Also done without an image file: the size is then still 100 x 100, and the named parts
    // exist, so Find returns them as usual.
    ReadSettings();
    ArrangeSheet();
}

// The box must already have four entries here, as its width and height become the picture's size.
Picture::Picture(SpriteSettings settings, std::function<Pixels()> paint)
    : mPaint(std::move(paint)), mWidth(settings.box[2]), mHeight(settings.box[3]) {
    // The corner is dropped, because the painted pixels start at 0, 0.
    settings.box = {0, 0, mWidth, mHeight};
    mParts[""].settings = std::move(settings);
    ArrangeSheet();
}

void Picture::Cut(int columns, int rows) {
    for (int i = 0; i < columns * rows; i++) {
        // Each edge is computed from the full width or height, so that rounding leaves no gaps: 10
        // pixels in 3 columns begin at 0, 3 and 6 and are 3, 3 and 4 wide.
        int column = i % columns, row = i / columns, left = mWidth * column / columns, top = mHeight * row / rows;
        SpriteSettings& part = mParts[std::to_string(i)].settings;
        part.box = {left, top, mWidth * (column + 1) / columns - left, mHeight * (row + 1) / rows - top};
        part.unitsPerPixel = mParts[""].settings.unitsPerPixel;
        part.borders = {0, 0, 0, 0};
    }
    ArrangeSheet();
}

const Picture::Part* Picture::Find(const std::string& name) const {
    auto part = mParts.find(name);
    return part == mParts.end() ? nullptr : &part->second;
}

// Const because Decode may find out late that the file is broken. Once mFile is empty, later calls
// of Decode paint the square without trying the file again.
void Picture::Break(const char* why) const {
    LogError("{}, asked for by {}, can't be shown: {}", mName, mAskedBy, why);
    mFile.reset();
}

// ---- Pixels ----

void Picture::ReadSize() {
    ImageFile image(*mFile);
    if (image.width <= 0 || image.height <= 0)
        return Break(image.problem.c_str());
    // This returns before the size is set, so a refused picture stays 100 x 100. Exactly 8192
    // pixels still pass.
    if (image.width > 8192 || image.height > 8192)
        return Break("it is wider or higher than 8192 pixels");
    if (!image.link.empty())
        LogWarning("{}, asked for by {}, doesn't show {}, because that isn't embedded in it", mName, mAskedBy, image.link);
    mWidth = image.width;
    mHeight = image.height;
}

Pixels Picture::Decode() const {
    if (mPaint)
        return mPaint();
    // Guards mFile, which Break may reset while another thread wants to decode. The paint function
    // above runs outside of the lock, so it must bear two calls at once.
    std::lock_guard lock(mDecoding);
    Pixels pixels(mWidth, mHeight);
    if (mFile && ImageFile::Decode(*mFile, pixels))
        return pixels;
    if (mFile)
        Break("it is broken");
    // Eight by eight fields of black and magenta. Integer division finds the field: with a width
    // of 100, x = 12 gives 0 and x = 13 gives 1. Each pixel is written, so nothing remains of a
    // failed decoding.
    for (int y = 0; y < mHeight; y++)
        for (int x = 0; x < mWidth; x++)
            pixels.At(x, y) = (x * 8 / mWidth + y * 8 / mHeight) % 2 ? 0xffff00ff : 0xff000000;
    return pixels;
}

// The name has to be one that Find knows, otherwise at() throws. Cut must come before the first
// call, since parts added later aren't traced.
const std::vector<std::vector<Vec2>>& Picture::TracedOutline(const std::string& name) const {
    if (mOutlines.empty()) {
        const Pixels pixels = Decode();
        for (const auto& [each, part] : mParts)
            mOutlines[each] = TraceOutline(pixels, part.settings.box);
    }
    return mOutlines.at(name);
}

// ---- Settings ----

static void ReadPart(SpriteSettings& settings, const Json& json, int width, int height, Reader& reader) {
    if (json.is_array())
        Codec<std::vector<int>>::Read(settings.box, json, reader);
    else
        Codec<SpriteSettings>::Read(settings, json, reader);
    const std::vector<int>& box = settings.box;
    // The number of entries is checked first, because the rest reads all four. Subtracting the
    // corner from the width, instead of adding it to the box, can't overflow: in a picture 128
    // wide, a box that starts at 64 may be 64 wide, but not 65.
    if (box.size() != 4 || box[0] < 0 || box[1] < 0 || box[2] <= 0 || box[3] <= 0 || box[2] > width - box[0] ||
        box[3] > height - box[1]) {
        reader.Wrong("its box should be [x, y, width, height] in pixels, within the picture");
        settings.box = {0, 0, width, height};
    }
    if (const auto& face = settings.face;
        !face.empty() && (face.size() != 4 || face[2] <= 0 || face[3] <= 0 || face[2] > width || face[3] > height)) {
        reader.Wrong("its face should be [x, y, width, height] in pixels, no larger than the picture");
        settings.face.clear();
    }
    if (settings.unitsPerPixel <= 0) {
        reader.Wrong("unitsPerPixel should be above 0");
        settings.unitsPerPixel = SpriteSettings().unitsPerPixel;
    }
    // Missing borders are no mistake. They become zeros, so that there are four values afterwards
    // in any case.
    if (settings.borders.size() != 4) {
        if (!settings.borders.empty())
            reader.Wrong("borders should be [left, bottom, right, top] in pixels");
        settings.borders = {0, 0, 0, 0};
    }
}

// "doll.png.json": { "pivot": [0.5, 0], "sprites": { "red": [0, 0, 64, 64], "blue": { "box": [64, 0, 64, 64], ... } } }
void Picture::ReadSettings() {
    std::string file = mName + ".json";
    std::optional<Json> json;
    if (Assets::Current().FindFile(file))
        json = Assets::Current().ReadJson(file, mName);
    if (!json || !json->is_object())
        json = Json::object();
    Json parts = json->value("sprites", Json::object());
    // Taken out, so that only the settings of the whole picture remain for ReadPart.
    json->erase("sprites");

    std::vector<std::shared_ptr<Asset>> uses;
    Reader reader(file, uses);
    SpriteSettings& whole = mParts[""].settings;
    whole.box = {0, 0, mWidth, mHeight};
    ReadPart(whole, *json, mWidth, mHeight, reader);
    for (const auto& [name, settings] : parts.items()) {
        Reader::In in(reader, name);
        // Starts as a copy of the whole picture's checked settings, so a part states only what
        // differs. In the example above, "red" gets the pivot [0.5, 0] too.
        SpriteSettings& part = mParts[name].settings = whole;
        ReadPart(part, settings, mWidth, mHeight, reader);
    }
}

// ---- The sheet ----

// Finds a place for each part in a texture in which it is surrounded by a copy of its outermost pixels. So a scaled part never
// shows pixels of its neighbour, and there are no gaps between parts that are placed side by side.
void Picture::ArrangeSheet() {
    // The whole picture counts here as well, although it isn't on the sheet: one that is 2000
    // pixels wide makes the sheet 2002 wide.
    for (const auto& [name, part] : mParts)
        mSheetWidth = std::max(mSheetWidth, part.settings.box[2] + 2);
    int x = 0, row = 0;
    for (auto& [name, part] : mParts) {
        const std::vector<int>& box = part.settings.box;
        if (name.empty()) {
            part.texture = &mWhole;
            part.left = box[0];
            part.top = box[1];
            continue;
        }
        // Parts fill rows from left to right, each with a border of one pixel on all sides. On a
        // sheet 1024 wide, parts of 400 take 402 each: two fit, and the third would end at 1206,
        // so it starts a new row below the highest part of this one.
        if (x + box[2] + 2 > mSheetWidth) {
            x = 0;
            mSheetHeight += std::exchange(row, 0);
        }
        part.texture = &mSheet;
        part.left = x + 1;
        part.top = mSheetHeight + 1;
        x += box[2] + 2;
        row = std::max(row, box[3] + 2);
    }
    mSheetHeight += row;
    // A second pass, because the fractions need the final height of the sheet.
    for (auto& [name, part] : mParts) {
        const float width = float(name.empty() ? mWidth : mSheetWidth), height = float(name.empty() ? mHeight : mSheetHeight);
        const int right = part.left + part.settings.box[2], bottom = part.top + part.settings.box[3];
        part.inTexture = {{float(part.left) / width, float(part.top) / height}, {float(right) / width, float(bottom) / height}};
    }
}

Pixels Picture::DrawSheet() const {
    Pixels from = Decode(), sheet(mSheetWidth, mSheetHeight);
    for (const auto& [name, part] : mParts) {
        if (name.empty())
            continue;
        const std::vector<int>& box = part.settings.box;
        // Runs from -1 up to and including the size, to paint the border too. For a box 64 wide, x
        // = -1 copies column 0 and x = 64 copies column 63.
        for (int y = -1; y <= box[3]; y++)
            for (int x = -1; x <= box[2]; x++)
                sheet.At(part.left + x, part.top + y) =
                    from.At(box[0] + std::clamp(x, 0, box[2] - 1), box[1] + std::clamp(y, 0, box[3] - 1));
    }
    return sheet;
}

} // namespace Engine
