/*
 * Visits the references in an object's fields by running the relinking machinery with a Relinker
 * that only counts and reports. RelinkField keeps the path of names, and Relink is reached for
 * each reference below it.
 */
#include "Engine/Core/Objects/References.h"

#include "Engine/Core/Objects/Relinker.h"

#include <algorithm>

namespace Engine {

namespace {
class Walk : public Relinker {
public:
    std::function<void(AnyRef&, const std::string&)> mCall;
    mutable std::vector<std::string> mUnsetFields;

    void RelinkField(const FieldInfo& field, void* value) const override {
        mNames.push_back(field.name);
        int set = mSet, unset = mUnset;
        Relinker::RelinkField(field, value);
        // Nothing set means an empty list or reference. The same path comes up once for each
        // record in a list, but is listed only once.
        if (field.need == Need::Required && (mSet == set || mUnset > unset) && !std::ranges::count(mUnsetFields, Path()))
            mUnsetFields.push_back(Path());
        mUnset = unset; // inside a record, its own fields decide what may be unset
        mNames.pop_back();
    }

    // A reference to something destroyed still counts as set.
    void Relink(AnyRef& reference) const override {
        (reference.WasSet() ? mSet : mUnset)++;
        // UnsetFields gives no function and needs only the counts.
        if (mCall)
            mCall(reference, Path());
    }

private:
    std::string Path() const {
        std::string path;
        for (std::string_view name : mNames)
            path.append(path.empty() ? "" : ".").append(name);
        return path;
    }

    mutable std::vector<std::string_view> mNames;
    mutable int mSet = 0, mUnset = 0;
};
} // namespace

void ForEachReference(void* owner, const FieldList& fields, const std::function<void(AnyRef&, const std::string&)>& call) {
    Walk walk;
    walk.mCall = call;
    RelinkFields(owner, fields, walk);
}

std::vector<std::string> UnsetFields(void* owner, const FieldList& fields) {
    Walk walk;
    RelinkFields(owner, fields, walk);
    return walk.mUnsetFields;
}

} // namespace Engine
