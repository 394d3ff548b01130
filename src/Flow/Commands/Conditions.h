#pragma once
#include "Flow/Block.h"

namespace Flow {

// Begins a section that runs only when its condition holds. The section ends at the next ElseIf, Else or End of the same
// depth. Other kinds of condition derive from it and say what they test.
class Condition : public Command {
protected:
    explicit Condition(bool elseIf) : mElseIf(elseIf) {}
    virtual bool EvaluateCondition() const = 0;

private:
    void Act() override;
    bool OpensSection() const override { return true; }
    bool ClosesSection() const override { return mElseIf; }

    bool mElseIf;
};

// Tests variables: "open", "not open", "count >= 3", "name == Ana", "count < $limit"; all of a list must hold.
class If : public Condition {
public:
    std::vector<std::string> FIELD(conditions);

    If() : If(false) {}

protected:
    explicit If(bool elseIf) : Condition(elseIf) {}
    bool EvaluateCondition() const override;
};

class ElseIf : public If {
public:
    ElseIf() : If(true) {}
};

class Else : public Command {
private:
    void Act() override;
    bool OpensSection() const override { return true; }
    bool ClosesSection() const override { return true; }
};

class End : public Command {
private:
    bool ClosesSection() const override { return true; }
};

} // namespace Flow
