#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Drawing/Texture.h"

#include <map>
#include <mutex>

namespace Engine {

// What the file beside a picture says about it, or about one part of a sheet.
struct SpriteSettings {
    std::vector<int> FIELD(box); // x, y, width and height in pixels from the top left; everything when it isn't given
    float FIELD(unitsPerPixel, 0.01f);
    Vec2 FIELD(pivot, {0.5f, 0.5f});               // 0, 0 is its lower left, 1, 1 its upper right
    std::vector<int> FIELD(borders);               // left, bottom, right, top: pixels that keep their size when it is sliced
    std::vector<std::vector<Vec2>> FIELD(outline); // pixels from the top left of its box
    std::vector<int> FIELD(face);                  // like box, within it: where a recipe puts its mark
};

// An image file with its settings, which its sprites share. One that is missing or broken shows a chequered square.
class Picture : public Asset {
public:
    Picture(const std::string& address, const std::string& askedBy);
    // One that has no file: it is painted, perhaps on another thread, each time its pixels are needed.
    Picture(SpriteSettings settings, std::function<Pixels()> paint);
    void Cut(int columns, int rows); // into parts named "0", "1", ..., row by row from the top left

    struct Part {
        SpriteSettings settings;
        const Texture* texture = nullptr;
        Box inTexture; // from its top left, 0, 0, to its lower right, 1, 1
    };
    // A part of the sheet; all of the picture when the name is empty. Null when there is no such part.
    const Part* Find(const std::string& name) const;
    Pixels Decode() const; // all of it

private:
    void Break(const char* why) const;
    void ReadSize();
    void ReadSettings();
    void ArrangeSheet();
    Pixels DrawSheet() const;

    std::string mName, mAskedBy;
    std::function<Pixels()> mPaint;
    mutable std::optional<std::filesystem::path> mFile; // none when it is missing, or found to be broken
    mutable std::mutex mDecoding;                       // may be asked for on two threads
    int mWidth = 100, mHeight = 100;
    std::map<std::string, Part> mParts;
    Texture mWhole{[this] { return std::make_shared<const Pixels>(Decode()); }};
    Texture mSheet{[this] { return std::make_shared<const Pixels>(DrawSheet()); }};
    int mSheetWidth = 1024, mSheetHeight = 0;
};

} // namespace Engine
