#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Drawing/Texture.h"

#include <map>
#include <mutex>

namespace Engine {

// The settings in the file beside a picture, for the whole picture or for one named part of it.
struct SpriteSettings {
    std::vector<int> FIELD(box); // x, y, width and height in pixels from the top left; by default the whole picture
    float FIELD(unitsPerPixel, 0.01f);
    Vec2 FIELD(pivot, {0.5f, 0.5f}); // 0, 0 is the lower left corner, and 1, 1 the upper right
    // Left, bottom, right, top: edges in pixels that keep their size when the picture is stretched.
    std::vector<int> FIELD(borders);
    std::vector<std::vector<Vec2>> FIELD(outline); // in pixels from the upper left corner of the box
    std::vector<int> FIELD(face);                  // where a recipe puts its mark. Like box, but measured within the box
};

// An image file and its settings. All sprites of the file share it. If the file is missing or broken, they show a chequered
// square.
class Picture : public Asset {
public:
    Picture(const std::string& address, const std::string& askedBy);
    // A picture without a file. "paint" is called each time when the pixels are needed, maybe on another thread.
    Picture(SpriteSettings settings, std::function<Pixels()> paint);
    void Cut(int columns, int rows); // cuts the picture into parts named "0", "1" and so on, row by row from the upper left

    struct Part {
        SpriteSettings settings;
        const Texture* texture = nullptr;
        int left = 0, top = 0; // its place in the texture, in pixels
        Box inTexture;         // in fractions of the texture, from its upper left corner
    };
    // The part with this name, or the whole picture if the name is empty. Null if there is no such part.
    const Part* Find(const std::string& name) const;
    Pixels Decode() const; // the whole picture
    // The outline of a part, as TraceOutline finds it. The first call traces all parts, because decoding takes much longer.
    const std::vector<std::vector<Vec2>>& TracedOutline(const std::string& name) const;

private:
    void Break(const char* why) const;
    void ReadSize();
    void ReadSettings();
    void ArrangeSheet();
    Pixels DrawSheet() const;

    std::string mName, mAskedBy;
    std::function<Pixels()> mPaint;
    mutable std::optional<std::filesystem::path> mFile; // nothing if the file is missing or broken
    mutable std::mutex mDecoding;                       // because two threads may need the pixels
    int mWidth = 100, mHeight = 100;
    std::map<std::string, Part> mParts;
    mutable std::map<std::string, std::vector<std::vector<Vec2>>> mOutlines; // by part
    Texture mWhole{[this] { return std::make_shared<const Pixels>(Decode()); }};
    Texture mSheet{[this] { return std::make_shared<const Pixels>(DrawSheet()); }};
    int mSheetWidth = 1024, mSheetHeight = 0;
};

} // namespace Engine
