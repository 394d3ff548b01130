#pragma once
#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/Object.h"

#include <nlohmann/json.hpp>

#include <deque>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace Engine {

class SceneFile;

// Reads one content file into objects and fields. Mistakes are logged with the file, the object and the field, and the rest is
// read.
class Reader {
public:
    // "uses" receives the assets to which the file refers. It belongs to the owner of the result, and keeps the assets loaded.
    Reader(std::string file, std::vector<std::shared_ptr<Asset>>& uses) : mUses(uses) { mScope->file = std::move(file); }
    Reader(const Reader&) = delete;
    virtual ~Reader(); // logs the misspelt fields as one error, so that they don't hide other mistakes

    virtual void Wrong(std::string_view what) const;
    int Mistakes() const { return mMistakes; } // found so far
    // The field that is being read doesn't exist in its class. Content made elsewhere sets some that nothing reads: the log warns
    // of each once. But it is an error if the name looks misspelt: if it resembles a field that isn't written "beside" it.
    void UnknownField(const FieldList& fields, std::string_view name, const Json& beside);
    // Content may name classes that do nothing, and therefore have no code. They are listed without their namespaces.
    static bool AddIdleClasses(std::initializer_list<std::string_view> names);
    bool PassesOver(std::string_view className) const; // whether it is one of them. The log warns of each once
    // True for saved games and the answers of servers. Other versions wrote them, so unknown fields and null aren't mistakes.
    virtual bool IsStored() const { return false; }
    std::string Where() const; // the place that is being read: "board.json: Board/Slot2: CoinSlot._Paths[1]"

    // Calls the function when the whole file has been read. References use it, because their object may be written further down.
    void Later(std::function<void()> look);
    void Finish(); // at the very end
    // Call it when a copy sets a field that its template has set already: the references of the old value are forgotten.
    void Replace();

    // "Board/Slot2" is a path from the file's root, "./Glow" and "../Lid" are paths from the object that is being read, "." is
    // that object, and "#lamp" is an id. What isn't found in a template is searched for in the file that uses the template, and
    // at last among the names of templates.
    Ref<Object> FindObject(std::string_view path);
    // Finds a class by its full name, or without its namespace, if that is one of the file's, a common one or in namespaces.json.
    const ComponentType* FindComponentType(std::string_view name) const;
    static bool AddCommonNamespace(std::string name);
    Component& AddComponent(const ComponentType& type); // adds it to the object that is being read
    // Sets the fields that the JSON contains: { "field": value, ... }, or a plain value for the first field.
    void ReadComponent(Component& component, const Json& json);
    std::shared_ptr<Asset> Use(const std::string& type, const Json& json);
    const Json* ReadFile(const std::string& address); // reads each file only once. If it can't, it logs that and returns null
    void Keep(std::shared_ptr<Asset> asset);

    // Adds a part to Where() as long as it exists.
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
        Object* original = nullptr; // created when a field refers to it for the first time
    };
    // The names that can be looked up in the file itself, or in one copy of a template.
    struct Scope {
        Scope* outer = nullptr;
        const Json* source = nullptr;
        std::string file, rootName; // the name of the root in the template, even if the copy has another one
        Json values = Json::object();
        std::vector<Object*> roots; // if there is only one, paths leave out its name
        std::map<std::string, Object*, std::less<>> ids;
        std::set<std::string> ownIds; // without those in the templates that it copies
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
    std::set<std::string> mMisspeltFields;
    std::vector<std::shared_ptr<Asset>>& mUses;
    std::vector<std::shared_ptr<Asset>>* mHolder = nullptr; // the uses of the component or data that is being read
    Object* mObject = nullptr;
    std::deque<Scope> mScopes{1};
    Scope* mScope = &mScopes.front();
    SceneFile* mScene = nullptr;
    bool mChanging = false;                        // whether a component of a template is being changed
    std::map<const Component*, std::string> mKeys; // the key under which each component was written at first
    std::map<std::string, std::optional<Json>> mFiles;
    std::vector<Pending> mLater;
};

} // namespace Engine
