/*
 * Lists the job, visitor, group and place of a visit as authored fields of the asset.
 */
#include "Game/Data/Units/VisitingInfo.h"

namespace Game::Data {

void VisitingInfo::Describe(Engine::Description<VisitingInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&VisitingInfo::visitingJob, &VisitingInfo::visitorUnit, &VisitingInfo::visitableGroup,
               &VisitingInfo::visitPlace>();
}

} // namespace Game::Data
