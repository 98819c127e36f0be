/*
 * Remembers which link is in use; while there is none, Instance() returns one that sends nothing.
 */
#include "simulation/paths/PathLink.h"

namespace bowling {

static PathLink* inUse = nullptr;

PathLink& PathLink::Instance() {
    static PathLink nowhere;
    return inUse ? *inUse : nowhere;
}

void PathLink::Use() { inUse = this; }

PathLink::~PathLink() {
    if (inUse == this) inUse = nullptr;
}

}  // namespace bowling
