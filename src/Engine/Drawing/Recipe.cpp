/*
 * Turns a short text into a picture that is painted later. The constructor of Recipe takes the
 * text apart and looks up the shape, colour and fonts. PictureByRecipe then hands the recipe
 * itself to a Picture as its paint function. Each call paints anew: the shape, its colour, the
 * mark and last the look.
 */
#include "Engine/Drawing/Recipe.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Lettering.h"
#include "Engine/Drawing/Retouch.h"
#include "Engine/Drawing/Sprite.h"

#include <algorithm>

namespace Engine {

DATA_ASSET(RecipeBook)

namespace {

constexpr int cBareSide = 160, cBareMargin = 14; // the size in pixels of a mark without a shape
constexpr Color cLightInk{1, 0.97f, 0.88f}, cDarkInk{0.17f, 0.11f, 0.07f};
constexpr std::pair<std::string_view, void (*)(Pixels&)> cLooks[] = {
    {":lit", Light}, {":rim", Rim}, {":dim", Dim}, {":shadow", Silhouette}};

struct Shelf { // keeps the RecipeBook loaded from one board to the next
    std::shared_ptr<RecipeBook> book = Assets::Current().Load<RecipeBook>("recipes.json", "a sprite by recipe");
};

// Cuts off the text before the first colon and drops that colon: "red:A" returns "red" and leaves
// "A". Without a colon it takes everything and leaves an empty text.
std::string TakePart(std::string& text) {
    std::string part = text.substr(0, text.find(':'));
    text.erase(0, part.size() + 1);
    return part;
}

class Recipe {
public:
    Recipe(std::string text, const RecipeBook& book, const std::string& askedBy) : mWho(text + ", asked for by " + askedBy) {
        // The look is taken from the end first, because the mark is whatever remains and may
        // contain colons itself. At most one look is taken.
        for (const auto& [ending, look] : cLooks)
            if (!mLook && text.ends_with(ending)) {
                mLook = look;
                text.resize(text.size() - ending.size());
            }
        // A first byte of 0x80 or more begins a character outside of ASCII in UTF-8, such as an
        // emoji. Then the whole text is the mark, without shape or colour.
        if (text.empty() || static_cast<uint8_t>(text.front()) < 0x80) {
            FindShape(TakePart(text), book, askedBy);
            FindColor(TakePart(text), book);
        }
        mMark = text;
        if (!mMark.empty())
            for (const std::string& font : book._Fonts)
                mFonts.push_back(font.starts_with('/') ? font : Assets::Current().FindFile(font).value_or("").string());
    }

    SpriteSettings Settings() const {
        SpriteSettings bare;
        bare.box = {0, 0, cBareSide, cBareSide};
        bare.borders = {0, 0, 0, 0};
        bare.face = {cBareMargin, cBareMargin, cBareSide - 2 * cBareMargin, cBareSide - 2 * cBareMargin};
        return mShape ? mShape->Settings() : bare;
    }

    // Works on its own pixels and changes no member, so it can run repeatedly and on another
    // thread. The dye comes before the mark, which keeps its own ink, and the look comes last to
    // cover both.
    Pixels operator()() const {
        Pixels pixels = mShape ? mShape->Decode() : Pixels(cBareSide, cBareSide);
        if (mColor)
            Dye(pixels, *mColor);
        if (!mMark.empty())
            AddMark(pixels);
        if (mLook)
            mLook(pixels);
        return pixels;
    }

private:
    void FindShape(const std::string& name, const RecipeBook& book, const std::string& askedBy) {
        if (!name.empty())
            mShape = Assets::Current().Load<Sprite>(name.find('.') == std::string::npos ? book._Shapes + name + ".png" : name,
                                                    askedBy);
    }

    void FindColor(const std::string& name, const RecipeBook& book) {
        // The book's names win over what ParseColor understands.
        mColor = book._Colors.contains(name) ? book._Colors.at(name) : ParseColor(name);
        if (!mColor && !name.empty())
            LogError("{}: there is no colour {}", mWho, name);
    }

    void AddMark(Pixels& pixels) const {
        std::vector<int> face = Settings().face;
        Vec2 room = face.empty() ? Vec2(pixels.width, pixels.height) * 0.56f : Vec2(face[2], face[3]);
        Vec2 middle = face.empty() ? Vec2(pixels.width, pixels.height) / 2 : Vec2(face[0], face[1]) + room / 2;
        // Drawn slightly larger than the room, then scaled to fit: a face of 132 x 132 asks for a
        // size of 145.
        Lettering mark(mMark, mFonts, RoundToInt(std::min(room.x, room.y) * 1.1f));
        if (!mark.isComplete)
            LogError("{}: no font of recipes.json has that mark", mWho);
        float scale = std::min(room.x / float(mark.pixels.width), room.y / float(mark.pixels.height));
        if (!mark.isColoured)
            scale = std::min(scale, 1.0f); // so that an "o" stays smaller than an "O"
        // Dark ink is for bright dyes: yellow has a brightness of 0.89 and gets it, red has 0.3
        // and doesn't. Without a shape there is nothing to dye, so the colour becomes the ink.
        bool isDark = mShape && !mark.isColoured && Brightness(mColor.value_or(Color{})) > 0.6f;
        Color ink = mark.isColoured ? Color{} : isDark ? cDarkInk : mShape ? cLightInk : mColor.value_or(cLightInk);
        // Dark letters look engraved, and all others raised.
        Stamp(pixels, mark.pixels, middle + Vec2{0.01f, 0.025f} * room.y, scale,
              isDark ? Color{1, 1, 1, 0.5f} : Color{0, 0, 0, 0.45f});
        // Covers the copy stamped before, which sticks out a little: with 132 pixels of room it
        // lies 1.3 to the right and 3.3 down.
        Stamp(pixels, mark.pixels, middle, scale, ink);
    }

    std::string mWho, mMark;
    std::shared_ptr<const Sprite> mShape;
    std::optional<Color> mColor;
    std::vector<std::string> mFonts;
    void (*mLook)(Pixels&) = nullptr;
};

} // namespace

// Files have a dot or a slash in their address, and a recipe is known by a colon or by having
// neither: "tile:red" and a lone emoji are recipes, "tile.png" isn't.
bool IsRecipe(const std::string& address) {
    return !address.empty() && (address.find(':') != std::string::npos || address.find_first_of("./") == std::string::npos);
}

std::shared_ptr<Picture> PictureByRecipe(const std::string& text, const std::string& askedBy) {
    const std::shared_ptr<RecipeBook>& book = World::Current().Part<Shelf>().book;
    // The empty book lives only until the end of this line, so a Recipe must copy what it needs
    // from a book and keep no reference to it.
    Recipe recipe = book ? Recipe(text, *book, askedBy) : Recipe(text, RecipeBook(), askedBy);
    return std::make_shared<Picture>(recipe.Settings(), recipe);
}

} // namespace Engine
