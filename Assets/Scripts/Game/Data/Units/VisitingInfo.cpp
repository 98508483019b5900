#include "Game/Data/Units/VisitingInfo.h"

namespace Game::Data {

void VisitingInfo::Describe(Engine::Description<VisitingInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored("visitingJob", &VisitingInfo::visitingJob);
    d.Authored("visitorUnit", &VisitingInfo::visitorUnit);
    d.Authored("visitableGroup", &VisitingInfo::visitableGroup);
    d.Authored("visitPlace", &VisitingInfo::visitPlace);
}

} // namespace Game::Data
