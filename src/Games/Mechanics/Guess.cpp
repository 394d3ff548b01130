/*
 * Compares a guess with a code place by place, and shows the result. The number of an Answer is
 * the index into the colours and the sprites, so these must keep the order of the enum.
 */
#include "Games/Mechanics/Guess.h"

#include <algorithm>

namespace Games {

COMPONENT(AnswerSign)

std::vector<Answer> AnswersTo(const std::vector<int>& guess, const std::vector<int>& code) {
    std::vector<Answer> answers;
    for (size_t place = 0; place < guess.size(); place++) {
        // The code must be at least as long as the guess. The count below looks at the whole code,
        // also at digits that another place has already matched.
        if (guess[place] == code[place])
            answers.push_back(Answer::Valid);
        else
            answers.push_back(std::ranges::count(code, guess[place]) > 0 ? Answer::InvalidPlace : Answer::Invalid);
    }
    return answers;
}

void ShowGuess(const std::vector<Ref<Label>>& labels, const std::vector<int>& guess, const std::vector<Answer>& answers,
               const std::array<Color, 3>& colorsByAnswer) {
    // Surplus digits or labels are left alone, but each digit shown needs its answer.
    for (size_t place = 0; place < std::min(guess.size(), labels.size()); place++) {
        auto answer = static_cast<size_t>(answers[place]);
        labels[place]->_Text = std::to_string(guess[place]);
        labels[place]->_Color = colorsByAnswer[answer];
        if (Ref<AnswerSign> sign = labels[place]->Owner()->GetBelow<AnswerSign>(true))
            sign->Get<SpriteRenderer>()->_Sprite = sign->_Sprites[answer];
    }
}

} // namespace Games
