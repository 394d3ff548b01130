#pragma once
#include "Engine/Drawing/Picture.h"

namespace Engine {

// recipes.json: what the words in recipes stand for.
class RecipeBook : public DataAsset {
public:
    std::string FIELD(_Shapes); // the folder in which "tile" is tile.png
    std::map<std::string, Color> FIELD(_Colors);
    std::vector<std::string> FIELD(_Fonts); // for marks. A path from the root is the system's
};

// A sprite that is described instead of drawn: "shape:colour:mark:look", as in "tile:red:A:lit"; or an emoji alone.
bool IsRecipe(const std::string& address);
// It is painted only when its pixels are asked for.
std::shared_ptr<Picture> PictureByRecipe(const std::string& recipe, const std::string& askedBy);

} // namespace Engine
