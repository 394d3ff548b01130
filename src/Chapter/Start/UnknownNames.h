#pragma once

namespace Quarrow::Common {

// Warns the author of a chapter of mistakes that nothing else would tell him:
// - a misspelt name. What waits for it never happens.
// - two texts or two items with the same id. Only one of them counts.
// - a thing that is in no view. Its pictures don't load, and if the player has taken it, it is there again at his next visit.
void WarnOfUnknownNames();

} // namespace Quarrow::Common
