#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// One line of a puzzle's table of pictures.
struct SpriteRecord {
    std::string FIELD(_Id);
    Ref<Sprite> FIELD(_Sp);
};

// If two records have the same id, the later one counts. If there is none, the result is null.
inline Ref<Sprite> GetSpriteFromList(const std::vector<SpriteRecord>& records, const std::string& id) {
    auto found = std::find_if(records.rbegin(), records.rend(), [&](const SpriteRecord& record) { return record._Id == id; });
    return found == records.rend() ? nullptr : found->_Sp;
}

inline Ref<Sprite> GetSpriteFromList(const std::vector<SpriteRecord>& records, int id) {
    return GetSpriteFromList(records, std::to_string(id));
}

// The same for a table in a data asset, which may be null.
template <class Database, class Id>
Ref<Sprite> GetSpriteFromList(const Ref<Database>& database, std::vector<SpriteRecord> Database::* table, const Id& id) {
    return database ? GetSpriteFromList((*database).*table, id) : nullptr;
}

} // namespace Games
