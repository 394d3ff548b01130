#include "Engine/Core/Assets/Reader.h"

// The games' own content names these classes. They do nothing, or the engine and other classes do their work.
[[maybe_unused]] static const bool sKnown = Engine::Reader::AddIdleClasses(
    {// chapters and screens
     "AsyncLoad", "AudioEventHandler", "EntryPointManager", "ExitPointManager", "GameViewVisuals", "ParticlesController",
     "PivotUpdater", "ResourceSystemConfig", "ShowAd", "StoryflowStageSetCamera", "TransformUtils",
     // scenes for developers, and the start
     "DeleteAppData", "GameSceneInit", "JsonAOTPreserve", "TestBitUtil", "TestLocaleString",
     // puzzles
     "CentralAfricaSpriteSource", "Circuit", "Circuit_BX", "DancerManager", "DancingGamePointsCalculator", "FindTextComponents",
     "MakeupPuzzleSpriteSource", "NimbrelObjectReferenceUpdate", "PathNode", "PuzzleLoading", "RopePoints", "ScrollButton"});
