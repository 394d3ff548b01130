#include "Engine/Drawing/Sprite.h"

#include "Engine/Drawing/Outline.h"
#include "Engine/Drawing/Picture.h"

namespace Engine {

ASSET(Sprite, [](const std::string& address, const std::string& askedBy) -> std::shared_ptr<Asset> {
    size_t bracket = address.ends_with(']') ? address.rfind('[') : std::string::npos;
    std::string part = bracket == std::string::npos ? "" : address.substr(bracket + 1, address.size() - bracket - 2);
    auto picture = Assets::Current().Load<Picture>(address.substr(0, bracket), askedBy);
    if (picture->Find(part))
        return std::make_shared<Sprite>(picture, part);
    return std::make_shared<Sprite>(std::make_shared<Picture>(address, askedBy), ""); // says that it is missing, and shows it
})

Sprite::Sprite(std::shared_ptr<const Picture> picture, const std::string& part) : mPicture(std::move(picture)), mPart(part) {
    const Picture::Part& found = *mPicture->Find(mPart);
    const SpriteSettings& settings = found.settings;
    auto units = [&](int x, int y) { return Vec2{float(x), float(y)} * settings.unitsPerPixel; };
    Vec2 size = units(settings.box[2], settings.box[3]);
    mTexture = found.texture;
    mTextureBox = found.inTexture;
    mBounds = {-settings.pivot * size, (Vec2{1, 1} - settings.pivot) * size};
    mLowBorder = units(settings.borders[0], settings.borders[1]);
    mHighBorder = units(settings.borders[2], settings.borders[3]);
}

Task<> Sprite::Prepare() { return mTexture->Prepare(mPicture); }

const std::vector<std::vector<Vec2>>& Sprite::Outline() const {
    if (!mOutline) {
        const SpriteSettings& settings = mPicture->Find(mPart)->settings;
        mOutline = settings.outline.empty() ? TraceOutline(mPicture->Decode(), settings.box) : settings.outline;
        for (std::vector<Vec2>& line : *mOutline)
            for (Vec2& point : line)
                point = Vec2{mBounds.min.x, mBounds.max.y} + point * Vec2{settings.unitsPerPixel, -settings.unitsPerPixel};
    }
    return *mOutline;
}

} // namespace Engine
