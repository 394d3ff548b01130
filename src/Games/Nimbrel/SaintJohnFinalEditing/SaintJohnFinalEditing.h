#pragma once
// The collection's twin of Ostrevel's triangle path. Each opening begins the present level afresh, a won level has a sound, and
// a skip shows the glow on the last tile.
// "SaintJohn_FinalEditing_Puzzle_NW", and "SaintJohn_FinalEditing_Puzzle" in any other game
#include "Games/Ostrevel/SaintJohnFinalEditing/SaintJohnFinalEditing.h"

namespace com::quarrow::nimbrel::saintjohnfinaleditingpuzzle {

class SaintJohnFinalEditingManager : public ozc::saintjohnfinaleditingpuzzle::TrianglePath {
public:
    Ref<SpriteRenderer> FIELD(_NormalTriangle); // the three triangles only hold the pictures
    Ref<SpriteRenderer> FIELD(_BlueGlowTriangle);
    Ref<SpriteRenderer> FIELD(_RedGlowTriangle);
    Ref<SoundClip> FIELD(levelComplete);

    SaintJohnFinalEditingManager();

    void RemoveAddressedSprites();

private:
    Ref<Sprite> PictureOf(Look look) const override;
    void LevelWon() override;
    void ShowSolved() override {
        HideNearbyTriangles();
        Level()->PutGlowOn(Level()->_EndTriangle);
    }
};

} // namespace com::quarrow::nimbrel::saintjohnfinaleditingpuzzle
