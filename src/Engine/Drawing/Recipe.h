#pragma once
#include "Engine/Drawing/Picture.h"

namespace Engine {

// The content of recipes.json, which explains the words in recipes.
class RecipeBook : public DataAsset {
public:
    std::string FIELD(_Shapes); // the folder of the shapes: "tile" is tile.png there
    std::map<std::string, Color> FIELD(_Colors);
    std::vector<std::string> FIELD(_Fonts); // the fonts of the marks. A path that begins with / is a font of the system
};

// Whether an address is a recipe, which describes a picture: "shape:colour:mark:look", such as "tile:red:A:lit", or an emoji
// alone.
bool IsRecipe(const std::string& address);
// Returns the picture that a recipe describes. It is painted only when its pixels are needed.
std::shared_ptr<Picture> PictureByRecipe(const std::string& recipe, const std::string& askedBy);

} // namespace Engine
