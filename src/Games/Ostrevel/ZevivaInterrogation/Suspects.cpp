#include "Suspects.h"

namespace InterrogationPuzzle {

COMPONENT(Character)
COMPONENT(CharactersData)

Ref<Sprite> CharacterAttribute::FaceFor(CharacterExpression expression) const {
    const std::array cFaces = {Thinking, Upset, Confident, Arrogent, Embarassed, Fearful, Surprised};
    return cFaces[static_cast<size_t>(expression)];
}

void Character::AssignCharacter(const CharacterAttribute& looks, int order) {
    mLooks = looks;
    mOrder = order;
    Owner()->SetName(looks.name);
    FadedCharacter->_Sprite = looks.Faded;
    FadedCharacter->Owner()->SetLocalPosition(looks.FadedLP);
    NormalBody->_Sprite = looks.Body;
    NormalBody->Owner()->SetLocalPosition(looks.NormalBodyLP);
    CharacterFaceSprite->_Sprite = looks.Face;
    CharacterFaceSprite->Owner()->SetLocalPosition(looks.FaceLocalPosition);
    CharacterInDialogue({});
}

void Character::CharacterInDialogue(std::optional<CharacterExpression> speaks) {
    FadedParent->SetActive(!speaks);
    NormalParent->SetActive(speaks.has_value());
    FadedCharacter->_Order = mOrder - 1;
    NormalBody->_Order = 100;
    CharacterFaceSprite->_Order = 101;
    if (speaks)
        CharacterFaceSprite->_Sprite = mLooks.FaceFor(*speaks);
}

void CharactersData::Initialize() {
    constexpr std::array cSortingOrders = {5, 3, 7, 9, 11};
    for (size_t i = 0; const CharacterAttribute& looks : {Mallory, Mark, Owen, Nora, Ben}) {
        Ref<Character> character = Spawn(CharacterTemplate, Owner());
        character->AssignCharacter(looks, cSortingOrders[i++]);
        _Characters.push_back(character);
    }
}

void CharactersData::ShowSpeaker(CharacternName speaker, CharacterExpression expression) {
    for (int name = 0; const Ref<Character>& character : _Characters)
        character->CharacterInDialogue(name++ == static_cast<int>(speaker) ? std::optional(expression) : std::nullopt);
}

} // namespace InterrogationPuzzle
