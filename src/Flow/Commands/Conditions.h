#pragma once
#include "Flow/Block.h"

namespace Flow {

// A command that does nothing else than lead the block on to another one.
class Signpost : public Command {
public:
    virtual int LeadsTo() const { return CommandIndex() + 1; } // as things stand now
    // The first command from this index on that does more, or the end of the block.
    static int Follow(const Block& block, int index);

private:
    void Act() override { GoOnAt(LeadsTo()); }
};

// Begins a section that runs only when its condition holds. The section ends at the next ElseIf, Else or End of the same
// depth. Other kinds of condition derive from it and say what they test.
class Condition : public Signpost {
protected:
    explicit Condition(bool elseIf) : mElseIf(elseIf) {}
    virtual bool EvaluateCondition() const = 0;

private:
    int LeadsTo() const override;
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

class Else : public Signpost {
private:
    int LeadsTo() const override { return ParentBlock()->Commands().EndOfSections(CommandIndex()) + 1; }
    bool OpensSection() const override { return true; }
    bool ClosesSection() const override { return true; }
};

class End : public Signpost {
private:
    bool ClosesSection() const override { return true; }
};

} // namespace Flow
