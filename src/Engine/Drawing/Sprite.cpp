/*
 * Finds the picture that an address means, and measures the named part of it in units. LoadSprite
 * splits the address and gets the picture from a file, a recipe or a Grid, which is loaded as an
 * asset of its own so that its cells share one picture. The constructor of Sprite copies what
 * drawing needs. Settings, pixels and traced outlines are still asked from the picture later.
 */
#include "Engine/Drawing/Sprite.h"

#include "Engine/Drawing/Picture.h"
#include "Engine/Drawing/PictureDelay.h"
#include "Engine/Drawing/Recipe.h"

#include <algorithm>
#include <cstdio>

namespace Engine {

// A picture that is cut into a grid, such as "map.png[3x3]". Its cells share it.
struct Grid : Asset {
    std::shared_ptr<Picture> picture; // null if it can't be cut like this
};

static std::shared_ptr<Asset> LoadGrid(const std::string& address, const std::string& askedBy) {
    size_t bracket = address.rfind('[');
    int columns = 0, rows = 0;
    // At most two digits are read for each number. "[3x3]" gives 3 and 3, but "[100x3]" stops
    // after 10 and leaves the rows at 0, so that it counts as a grid that can't be cut.
    std::sscanf(address.c_str() + bracket, "[%2dx%2d]", &columns, &rows);
    auto whole = Assets::Current().Load<Sprite>(address.substr(0, bracket), askedBy);
    auto grid = std::make_shared<Grid>();
    // With more columns or rows than pixels, some cells would be empty.
    if (columns > 0 && rows > 0 && columns <= whole->Settings().box[2] && rows <= whole->Settings().box[3]) {
        grid->picture = std::make_shared<Picture>(whole->Settings(), [whole] { return whole->Decode(); });
        grid->picture->Cut(columns, rows);
    }
    return grid;
}
ASSET(Grid, LoadGrid)

static std::shared_ptr<Asset> LoadSprite(const std::string& address, const std::string& askedBy) {
    // "map.png[4 of 3x3]" is split into the file "map.png" and the part "4 of 3x3". From these
    // come the grid "map.png[3x3]" and its part "4". Without a bracket, the part is empty.
    size_t bracket = address.ends_with(']') ? address.rfind('[') : std::string::npos;
    std::string file = address.substr(0, bracket);
    std::string part = bracket == std::string::npos ? "" : address.substr(bracket + 1, address.size() - bracket - 2);
    std::shared_ptr<Picture> picture;
    if (size_t of = part.find(" of "); of != std::string::npos) {
        auto grid = Assets::Current().Load<Grid>(file + "[" + part.substr(of + 4) + "]", askedBy);
        // Points to the picture, but keeps the whole grid alive. If the grid couldn't be cut, this
        // is null, and the missing picture is shown below.
        picture = {grid, grid->picture.get()};
        part.resize(of);
    } else {
        picture = IsRecipe(file) ? PictureByRecipe(file, askedBy) : Assets::Current().Load<Picture>(file, askedBy);
    }
    if (picture && picture->Find(part))
        return std::make_shared<Sprite>(picture, part);
    // Logs that it is missing, and shows a chequered square.
    return std::make_shared<Sprite>(std::make_shared<Picture>(address, askedBy), "");
}
ASSET(Sprite, LoadSprite)

Sprite::Sprite(std::shared_ptr<const Picture> picture, const std::string& part) : mPicture(std::move(picture)), mPart(part) {
    // The part must exist in the picture, as LoadSprite makes sure before.
    const Picture::Part& found = *mPicture->Find(mPart);
    const SpriteSettings& settings = found.settings;
    auto units = [&](int x, int y) { return Vec2{float(x), float(y)} * settings.unitsPerPixel; };
    Vec2 size = units(settings.box[2], settings.box[3]);
    mTexture = found.texture;
    mTextureBox = found.inTexture;
    // A sprite of 4 by 2 units with its pivot at 0.5, 0.5 reaches from -2, -1 to 2, 1.
    mBounds = {-settings.pivot * size, (Vec2{1, 1} - settings.pivot) * size};
    mLowBorder = units(settings.borders[0], settings.borders[1]);
    mHighBorder = units(settings.borders[2], settings.borders[3]);
}

const SpriteSettings& Sprite::Settings() const { return mPicture->Find(mPart)->settings; }

Pixels Sprite::Decode() const {
    const std::vector<int>& box = Settings().box;
    Pixels all = mPicture->Decode(), own(box[2], box[3]);
    for (int y = 0; y < own.height; y++)
        std::copy_n(&all.At(box[0], box[1] + y), own.width, &own.At(0, y));
    return own;
}

// The work is taken by value, so that the coroutine still owns it after the wait.
static Task<> Delayed(Task<> work, double seconds) {
    co_await UnscaledSeconds(seconds);
    co_await work;
}

Task<> Sprite::Prepare() {
    double delay = PictureDelay::Current().seconds;
    return delay > 0 ? Delayed(mTexture->Prepare(mPicture), delay) : mTexture->Prepare(mPicture);
}

// Worked out at the first call and then kept. Points are in pixels from the upper left corner with
// y going down, and become units from the pivot with y going up. With 0.01 units per pixel and an
// upper left corner at -1, 1, the point 50, 20 becomes -0.5, 0.8.
const std::vector<std::vector<Vec2>>& Sprite::Outline() const {
    if (!mOutline) {
        const SpriteSettings& settings = Settings();
        mOutline = settings.outline.empty() ? mPicture->TracedOutline(mPart) : settings.outline;
        for (std::vector<Vec2>& line : *mOutline)
            for (Vec2& point : line)
                point = Vec2{mBounds.min.x, mBounds.max.y} + point * Vec2{settings.unitsPerPixel, -settings.unitsPerPixel};
    }
    return *mOutline;
}

} // namespace Engine
