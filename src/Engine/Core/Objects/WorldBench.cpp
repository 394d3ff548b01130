/*
 * Measures what many objects cost: the time of an idle frame, of a component search and of a scene
 * load, and the heap memory for one object. AddObjects builds the objects in code, while the scene
 * bench writes a file and loads it. The setup stays outside the measured functions.
 */
#include "Engine/Core/Assets/Asset.h"
#include "Harness/Bench.h"
#include "Harness/ScratchFolder.h"

#include <malloc.h>

#include <fstream>

namespace Engine { // real content's classes have namespaces too, and those without one take longer to find
namespace {

class Piece : public Component {
public:
    int FIELD(_Kind, 1);
    Vec2 FIELD(_Home);
    Ref<Object> FIELD(_Next);
};
COMPONENT(Piece)

class Slot : public Component {
public:
    float FIELD(_Reach, 0.5f);
    std::string FIELD(_Sound);
};
COMPONENT(Slot)

class Lid : public Component {};
COMPONENT(Lid)

void AddObjects(int count) {
    Ref<Object> board = Object::Create("Board");
    for (int i = 0; i < count; i++) {
        Ref<Object> object = Object::Create("Piece", board);
        object->Add<Piece>();
        object->Add<Slot>();
    }
}

BENCH("idle_objects_20000", "ms/frame") {
    AddObjects(20000);
    // Gets the Started calls out of the way, so that they don't count as idle time.
    world.Step(0);
    return MillisecondsOf([&] { world.Step(1 / 60.0); });
}

BENCH("search_20000_objects", "ms") {
    AddObjects(20000);
    // No object has a Lid, so the search goes through all of them and finds nothing.
    return MillisecondsOf([&] { (void)world.FindComponents<Lid>(); });
}

BENCH("memory_per_object", "bytes") { // with two small components
    AddObjects(1000);
    size_t before = mallinfo2().uordblks;
    AddObjects(10000);
    return static_cast<double>(mallinfo2().uordblks - before) / 10000;
}

BENCH("scene_load_2000", "ms") {
    ScratchFolder folder;
    {
        std::ofstream file(folder.path / "scene.json");
        file << R"({"name": "Board", "children": [)";
        // The references form a ring: the last piece, 1999, names (1999 + 1) % 2000 = 0, and the
        // others name a piece further down in the file.
        for (int i = 0; i < 2000; i++)
            file << (i ? "," : "") << R"({"name": "Piece)" << i << R"(", "at": [)" << i << R"(, 2.5], "turn": 90,
                "Piece": {"_Kind": 3, "_Home": [1, 2], "_Next": "Piece)"
                 << (i + 1) % 2000 << R"("}, "Slot": 0.25})";
        file << "]}";
    }
    // The stream was closed at the end of its block, so the file is complete before it is loaded.
    Assets::Current().AddFolder(folder.path);
    return MillisecondsOf([&] { world.LoadScene("scene.json"); });
}

} // namespace
} // namespace Engine
