#pragma once

namespace Quarrow::Common {

// Warns of names that nothing in the chapter has: variables in an If, and the ids of items and mini-games in an IfExt, a drop
// zone or a handler. Without that, the author of a misspelt one would only see that nothing happens.
void WarnOfUnknownNames();

} // namespace Quarrow::Common
