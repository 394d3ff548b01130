#include "Flow/Block.h"

#include "Engine/Base/Log.h"
#include "Flow/Flowchart.h"

#include <algorithm>
#include <fmt/format.h>

namespace Flow {

COMPONENT(Block, Run, Stop)

BlockSignals& BlockSignals::Current() { return World::Current().Part<BlockSignals>(); }

int Block::IdFor(const std::string& part) const {
    if (!mPathHash)
        mPathHash = HashOf(PathInChart());
    return static_cast<int>(HashOf(part, *mPathHash) & 0x7fffffff);
}

// "Attic/Door tapped", and "Attic/Door tapped#2" for the second of that name.
std::string Block::PathInChart() const {
    Ref<Flowchart> flowchart = GetFlowchart();
    std::string path;
    for (Ref<Object> object = Owner(); flowchart && object != flowchart->Owner(); object = object->Parent()) {
        int number = 1;
        for (const Object* sibling : object->Parent()->Children()) {
            if (sibling == object)
                break;
            number += sibling->Name() == object->Name();
        }
        path = object->Name() + (number > 1 ? fmt::format("#{}", number) : "") + (path.empty() ? "" : "/") + path;
    }
    return path.empty() ? Name() : path;
}

Ref<Flowchart> Block::GetFlowchart() const { return Owner()->GetAbove<Flowchart>(); }

bool Block::Execute(int fromIndex, const Ref<Block>& caller) {
    if (mExecuting || World::Current().IsClearing())
        return false;
    if (!IsActive()) {
        LogWarning("{} can't run: it isn't active", Who());
        return false;
    }
    // Blocks that stop and call each other without a wait would overflow the stack.
    if (mStarts == 100) {
        LogError("{} goes round in circles without a wait", Who());
        return false;
    }
    mExecuting = true;
    mOrigin = caller ? caller->mOrigin : Ref<Block>(this);
    Place from = std::exchange(mResumeAt, std::nullopt).value_or(Place{fromIndex});
    int run = ++mRun;
    BlockSignals::Current().started.Raise(this);
    mStarts++;
    Schedule(Play(run, from));
    mStarts--;
    return true;
}

bool Block::Call(const Ref<Block>& other, int fromIndex) {
    if (!other->mExecuting) {
        if (mExecuting)      // the command may have stopped it
            mCalled = other; // already now, because an answer may lead back before it waits for anything
        other->Execute(fromIndex, this);
        return true;
    }
    return other->GoBackTo(fromIndex, *this);
}

Routine Block::WaitForCalled() {
    if (mCalled && mCalled->mExecuting)
        co_await Until([other = mCalled, run = mCalled->mRun] { return !other || other->IsOver(run); });
}

// From this block, the calls have to lead to the answer, and to a question on the way. Otherwise, who taps two speakers would
// hear the first one again.
bool Block::GoBackTo(int index, const Block& answer) {
    bool hasAsked = false;
    for (const Block* block = this; block; block = block->mCalled.Get()) {
        hasAsked |= block->mActive && block->mActive->AsksPlayer();
        if (block == &answer && hasAsked) {
            mNext = std::max(index, 0);
            return true;
        }
    }
    return false;
}

void Block::ExecuteInTurn() {
    if (mExecuting)
        mTurns++;
    else
        Execute();
}

// The block for which the command at this place was waiting. None if the command runs others now.
static Ref<Block> CalledAt(const Block& block, const Block::Place& place) {
    if (Ref<Command> command = place.called ? block.Commands().At(place.index) : nullptr)
        for (const Ref<Block>& called : command->GetConnectedBlocks())
            if (called && called->ItemId() == place.called)
                return called;
    return {};
}

void Block::Resume(const std::vector<std::pair<Ref<Block>, Place>>& blocks) {
    for (const auto& [block, place] : blocks)
        if (block && block->mResumeAt)
            block->mTurns++;
        else if (block && !block->mExecuting)
            block->mResumeAt = place;
    std::vector<Ref<Block>> awaited;
    for (const auto& [block, place] : blocks)
        if (Ref<Block> called = block && block->mResumeAt ? CalledAt(*block, place) : nullptr) {
            block->mCalled = called;
            awaited.push_back(called);
        }
    // A block that another one waits for has to be started by that one. So this starts all others first. It then starts those
    // that are left, because the command that could have started them hasn't done so.
    for (bool awaitedToo : {false, true})
        for (const auto& [block, place] : blocks)
            if (block && block->mResumeAt && (awaitedToo || !std::ranges::count(awaited, block)))
                if (!block->Execute()) {
                    block->mResumeAt.reset();
                    block->EndStep();
                }
}

// The block may be stopped at any time, and even started again. This run is over then, and does nothing more.
Routine Block::Play(int run, Place from) {
    int count = static_cast<int>(commands.mCommands.size());
    int index = std::max(from.index, 0);
    mNext = mCalled ? from.next : index + 1;
    for (int steps = 0; index < count; index = mNext++, steps++) {
        // A block that jumps back without ever waiting would never end this frame.
        if (steps > 100'000) {
            LogError("{} goes round in circles without a wait", Who());
            break;
        }
        Ref<Command> command = mActive = Commands().At(index);
        if (!command)
            continue;
        BlockSignals::Current().aboutToExecute.Raise(this, command, index, count);
        if (IsOver(run))
            co_return;
        RoutineTicket step = command->Schedule(command->Run());
        if (!IsOver(run) && step.IsRunning()) {
            co_await (mStep = step);
            steps = 0;
        }
        if (IsOver(run)) {
            step.Stop();
            co_return;
        }
        EndStep();
        BlockSignals::Current().executed.Raise(this, command, index, count);
        if (IsOver(run))
            co_return;
    }
    End();
}

void Block::SkipTo(int index) {
    mNext = index;
    mStep.Stop();
}

void Block::Stop() {
    if (!mExecuting)
        return;
    mStep.Stop();
    End();
}

void Block::EndStep() {
    mActive = nullptr;
    mCalled = nullptr;
}

void Block::End() {
    mExecuting = false;
    EndStep();
    if (!World::Current().IsClearing())
        BlockSignals::Current().ended.Raise(this);
    if (mTurns > 0 && !mExecuting && IsActive()) {
        mTurns--;
        Execute();
    }
}

} // namespace Flow
