#pragma once
#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/Object.h"

#include <nlohmann/json.hpp>

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Engine {

class SceneFile;

// Reads one content file into objects and fields. What is wrong in it is logged with file, object and field, and the
// rest is read all the same.
class Reader {
public:
    // Assets that the file refers to are kept in "uses", which belongs to whoever owns what is read.
    Reader(std::string file, std::vector<std::shared_ptr<Asset>>& uses) : mUses(uses) { mScope->file = std::move(file); }
    Reader(const Reader&) = delete;
    virtual ~Reader() = default;

    virtual void Wrong(std::string_view what) const;
    int Mistakes() const { return mMistakes; } // found so far
    // Saves and answers of servers: other versions wrote them, so unknown fields and null are no mistakes.
    virtual bool IsStored() const { return false; }
    std::string Where() const; // "board.json: Board/Slot2: CoinSlot._Paths[1]"

    // References can point to objects that are written further down: they are looked up when the whole file is read.
    void Later(std::function<void()> look);
    void Finish();
    // The field that is being read is written anew: what its template wanted looked up for it has no place any more.
    void Replace();

    // "Board/Slot2" from the file's own root, "./Glow" and "../Lid" from the object that is being read, "." for itself,
    // "#lamp" by id. What isn't found in a template is looked for where it is placed. Last come the names of templates.
    Ref<Object> FindObject(std::string_view path);
    // By full name, by name within the file's namespaces, or within those that every file knows: the engine's own first.
    const ComponentType* FindComponentType(std::string_view name) const;
    static bool AddCommonNamespace(std::string name);
    Component& AddComponent(const ComponentType& type); // to the object that is being read
    // Sets the fields that are written: { "field": value, ... }, or a plain value for the first field.
    void ReadComponent(Component& component, const Json& json);
    std::shared_ptr<Asset> Use(const std::string& type, const Json& json);
    const Json* ReadFile(const std::string& address); // each only once; null, and logged, when it can't be read
    void Keep(std::shared_ptr<Asset> asset);

    // Names the place that is being read while it lives.
    class In {
    public:
        In(Reader& reader, std::string_view field) : mReader(reader), mLength(reader.mField.size()) {
            if (mLength > 0 && !field.starts_with('['))
                reader.mField += '.';
            reader.mField += field;
        }
        In(Reader& reader, Object* object)
            : mReader(reader), mLength(0), mObject(std::exchange(reader.mObject, object)),
              mOuterField(std::exchange(reader.mField, "")), mIsObject(true) {}
        ~In() {
            if (mIsObject) {
                mReader.mObject = mObject;
                mReader.mField = mOuterField;
            } else {
                mReader.mField.resize(mLength);
            }
        }
        In(const In&) = delete;

    private:
        Reader& mReader;
        size_t mLength;
        Object* mObject = nullptr;
        std::string mOuterField;
        bool mIsObject = false;
    };

private:
    friend class SceneFile;
    struct Scope;
    struct Template {
        const Json* json;
        Scope* writtenIn;
        Object* original = nullptr; // made when a field first refers to it
    };
    // The file itself, or one copy of a template: where names are looked up.
    struct Scope {
        Scope* outer = nullptr;
        const Json* source = nullptr;
        std::string file, rootName; // as the template calls its root, whatever the copy does
        Json values = Json::object();
        std::vector<Object*> roots; // a single one is left out of paths
        std::map<std::string, Object*, std::less<>> ids;
        std::map<std::string, Template, std::less<>> templates;
        std::vector<std::string> namespaces;

        Ref<Object> Find(std::string_view path) const;
    };
    struct Pending {
        std::function<void()> look;
        Scope* scope;
        Object* object;
        std::string field;
        std::vector<std::shared_ptr<Asset>>* holder;
    };
    Template* FindTemplate(std::string_view name) const;

    std::string mField;
    mutable int mMistakes = 0;
    std::vector<std::shared_ptr<Asset>>& mUses;
    std::vector<std::shared_ptr<Asset>>* mHolder = nullptr; // the uses of the component or data that is being read
    Object* mObject = nullptr;
    std::deque<Scope> mScopes{1};
    Scope* mScope = &mScopes.front();
    SceneFile* mScene = nullptr;
    bool mChanging = false;                        // a component that a template brought along
    std::map<const Component*, std::string> mKeys; // how each was first written
    std::map<std::string, std::optional<Json>> mFiles;
    std::vector<Pending> mLater;
};

} // namespace Engine
