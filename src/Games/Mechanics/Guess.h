#pragma once
// How near a guess comes to a hidden code of the same length.
#include "Games/Base/Prelude.h"

namespace Games {

enum class Answer { Valid, InvalidPlace, Invalid }; // right, in the code but at another place, or not in the code

// The answer to each digit. A digit that the code contains once is InvalidPlace at every wrong place.
std::vector<Answer> AnswersTo(const std::vector<int>& guess, const std::vector<int>& code);

struct GuessScore {
    int right = 0;   // how many digits are in the code, at any place. One that the code contains once counts once
    int inPlace = 0; // how many of them are at the right place

    bool operator==(const GuessScore&) const = default;
};
GuessScore ScoreOf(const std::vector<int>& guess, const std::vector<int>& code);

// An optional sign below the label of a guessed digit. It shows the answer to players who can't tell the colours apart.
class AnswerSign : public Component {
public:
    std::array<Ref<Sprite>, 3> FIELD(_Sprites); // by answer, for the renderer beside it
};

// Writes a guess into a row of labels, in the colours of the answers.
void ShowGuess(const std::vector<Ref<Label>>& labels, const std::vector<int>& guess, const std::vector<Answer>& answers,
               const std::array<Color, 3>& colorsByAnswer);

} // namespace Games
