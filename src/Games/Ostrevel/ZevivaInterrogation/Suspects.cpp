/*
 * Spawns the suspects from one template and switches them between a faded and a full-colour look.
 * Initialize fills mCharacters in a fixed order, which ShowSpeaker relies on to find the speaker
 * by number. A change of speaker goes through all of them, so the previous one fades without being
 * remembered.
 */
#include "Suspects.h"

namespace InterrogationPuzzle {

COMPONENT(Character)
COMPONENT(CharactersData)

Ref<Sprite> CharacterAttribute::FaceFor(CharacterExpression expression) const {
    // The expression is used as an index, so this order has to be that of CharacterExpression.
    const std::array cFaces = {Thinking, Upset, Confident, Arrogent, Embarassed, Fearful, Surprised};
    return cFaces[static_cast<size_t>(expression)];
}

void Character::AssignCharacter(const CharacterAttribute& looks, int order) {
    mLooks = looks;
    mOrder = order;
    Owner()->SetName(looks.name);
    auto assign = [](const Ref<SpriteRenderer>& part, const Ref<Sprite>& sprite, Vec2 place) {
        if (!part)
            return;
        part->_Sprite = sprite;
        part->Owner()->SetLocalPosition(place);
    };
    assign(character.FadedCharacter, looks.Faded, looks.FadedLP);
    assign(character.NormalBody, looks.Body, looks.NormalBodyLP);
    assign(character.CharacterFaceSprite, looks.Face, looks.FaceLocalPosition);
    CharacterInDialogue({});
}

void Character::CharacterInDialogue(std::optional<CharacterExpression> speaks) {
    SetShown(character.FadedParent, !speaks);
    SetShown(character.NormalParent, speaks.has_value());
    // With the orders from Initialize, the faded pictures get 4, 2, 6, 8 and 10, well below the
    // 100 and 101 of the speaker.
    SetOrder(character.FadedCharacter, mOrder - 1);
    SetOrder(character.NormalBody, 100);
    SetOrder(character.CharacterFaceSprite, 101);
    if (speaks)
        SetPicture(character.CharacterFaceSprite, mLooks.FaceFor(*speaks));
}

void CharactersData::Initialize() {
    constexpr std::array cSortingOrders = {5, 3, 7, 9, 11};
    for (size_t i = 0; const CharacterAttribute& looks : {Mallory, Mark, Owen, Nora, Ben}) {
        Ref<Character> character = Spawn(CharacterTemplate, Owner());
        character->AssignCharacter(looks, cSortingOrders[i++]);
        mCharacters.push_back(character);
    }
}

void CharactersData::ShowSpeaker(CharacternName speaker, CharacterExpression expression) {
    // An empty optional means silent, so one call both fades a suspect and leaves its face alone.
    for (int name = 0; const Ref<Character>& character : mCharacters)
        character->CharacterInDialogue(name++ == static_cast<int>(speaker) ? std::optional(expression) : std::nullopt);
}

} // namespace InterrogationPuzzle
