/*
 * Holds the looks of the suspects and the components that show them. CharactersData owns the list
 * and hands each Character its looks once. From then on it only tells them who speaks and with
 * which expression.
 */
#pragma once
#include "Games/Base/Puzzle.h"

namespace InterrogationPuzzle {

// The values are positions in mCharacters, so their order must match the one in which Initialize
// spawns the suspects.
enum class CharacternName { MALLORY, MARK, OWEN, NORA, BEN };
enum class CharacterExpression { THINKING, UPSET, CONFIDENT, ARROGENT, EMBARASSED, FEARFUL, SURPRISED };

// The pictures of a suspect, and their places.
struct CharacterAttribute {
    std::string FIELD(name);
    Ref<Sprite> FIELD(Body), FIELD(Faded), FIELD(Face);
    Ref<Sprite> FIELD(Thinking), FIELD(Upset), FIELD(Confident), FIELD(Arrogent), FIELD(Embarassed), FIELD(Fearful);
    Ref<Sprite> FIELD(Surprised);
    Vec2 FIELD(FadedLP), FIELD(NormalBodyLP), FIELD(FaceLocalPosition);

    Ref<Sprite> FaceFor(CharacterExpression expression) const;
};

struct CharacterParts {
    Ref<Object> FIELD(FadedParent), FIELD(NormalParent);
    Ref<SpriteRenderer> FIELD(FadedCharacter), FIELD(NormalBody), FIELD(CharacterFaceSprite);
};

class Character : public Component {
public:
    CharacterParts FIELD(character);

    void AssignCharacter(const CharacterAttribute& looks, int order);
    void CharacterInDialogue(std::optional<CharacterExpression> speaks);

private:
    // Kept as a copy, because the face for an expression is looked up again whenever the suspect
    // speaks.
    CharacterAttribute mLooks;
    int mOrder = 0;
};

// The suspects. The one who speaks stands in front in full colour, and the others are faded.
class CharactersData : public Component {
public:
    Ref<Character> REQUIRED(CharacterTemplate);
    CharacterAttribute FIELD(Mallory), FIELD(Mark), FIELD(Owen), FIELD(Nora), FIELD(Ben);

    // To be called once: it appends to mCharacters, while ShowSpeaker counts from the start of
    // that list.
    void Initialize();
    void ShowSpeaker(CharacternName speaker, CharacterExpression expression);

private:
    std::vector<Ref<Character>> mCharacters; // by CharacternName
};

} // namespace InterrogationPuzzle
