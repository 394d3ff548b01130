/*
 * Registers the shared dial classes under this namespace, beside a manager of its own.
 */
#include "SofiaPlanets.h"

namespace com::quarrow::nimbrel::sofiasymbolrotationpuzzle {

COMPONENT_AS(SofiaDial, InterlockingDial)
COMPONENT_AS(SofiaDialPart, DialPart)
COMPONENT(SofiaPuzzleManager)

} // namespace com::quarrow::nimbrel::sofiasymbolrotationpuzzle
