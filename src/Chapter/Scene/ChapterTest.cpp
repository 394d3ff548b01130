/*
 * Shortcuts for tests to the current scene's flowchart and the event dispatcher.
 */
#include "Chapter/Scene/ChapterTest.h"

#include "Chapter/Scene/GameScene.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Flowchart.h"

using namespace Quarrow;

// A failed ASSERT leaves only this method; the calling test goes on.
void ChapterTest::Run(const std::string& block) { ASSERT_TRUE(GameScene::Instance()->GetFlowChart()->ExecuteBlock(block)); }
int ChapterTest::Count(const std::string& variable) const { return GameScene::Instance()->GetFlowChart()->Get<int>(variable); }
bool ChapterTest::IsIgnoring() { return Flow::EventDispatcher::Current().pIsIgnored(); }
