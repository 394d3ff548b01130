#pragma once
// How near a guess comes to a hidden code of the same length.
#include "Games/Base/Prelude.h"

namespace Games {

enum class Answer { Valid, InvalidPlace, Invalid }; // a step is in its place, elsewhere in the code, or not in it

std::vector<Answer> AnswersTo(const std::vector<int>& guess, const std::vector<int>& code); // each place on its own

struct GuessScore {
    int right = 0;   // steps that the code has too, each no more often than it has them
    int inPlace = 0; // those of them that stand in their places

    bool operator==(const GuessScore&) const = default;
};
GuessScore ScoreOf(const std::vector<int>& guess, const std::vector<int>& code);

// Optional, below the label of a guessed digit: a sign that tells the answer to those who can't tell its colours apart.
class AnswerSign : public Component {
public:
    std::array<Ref<Sprite>, 3> FIELD(_Sprites); // by answer, for the renderer beside it
};

// Writes a guess into the labels of a row, in the colours of its answers.
void ShowGuess(const std::vector<Ref<Label>>& labels, const std::vector<int>& guess, const std::vector<Answer>& answers,
               const std::array<Color, 3>& colorsByAnswer);

} // namespace Games
