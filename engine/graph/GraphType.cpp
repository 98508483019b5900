/*
 * Settles when one type may stand for another: by kind, then by class, or by the items of lists.
 */
#include "engine/graph/GraphType.h"

namespace Engine {

bool GraphType::Fits(const GraphType& wanted) const {
    if (kind == Kind::Any || wanted.kind == Kind::Any)
        return true;
    if (kind != wanted.kind)
        return false;
    switch (kind) {
    case Kind::Name:
        return IsSame(wanted);
    case Kind::Thing:
        // Another part will do, because GraphValue::As looks on the same object for the wanted
        // one.
        return IsSame(wanted) || (isPart && wanted.isPart);
    case Kind::List:
        return item->Fits(*wanted.item);
    default:
        return true;
    }
}

} // namespace Engine
