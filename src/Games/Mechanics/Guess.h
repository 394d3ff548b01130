#pragma once
// How near a guess comes to a hidden code of the same length.
#include "Games/Base/Prelude.h"

namespace Games {

enum class Answer { Valid, InvalidPlace, Invalid }; // right, in the code but at another place, or not in the code

// The answer to each digit. A digit that the code contains once is InvalidPlace at every wrong place.
std::vector<Answer> AnswersTo(const std::vector<int>& guess, const std::vector<int>& code);

// An optional sign below the label of a guessed digit. It shows the answer to players who can't tell the colours apart.
class AnswerSign : public Component {
public:
    std::array<Ref<Sprite>, 3> FIELD(_Sprites); // by answer, for the renderer beside it
};

// Writes a guess into a row of labels, in the colours of the answers.
void ShowGuess(const std::vector<Ref<Label>>& labels, const std::vector<int>& guess, const std::vector<Answer>& answers,
               const std::array<Color, 3>& colorsByAnswer);

} // namespace Games
