// A table of texts alone. Translations are such tables.
#pragma once

#include "packages/helpers/Tables/RemoteData.h"

namespace Korvane::Helpers {

class SimpleTSVRemoteData : public RemoteData {
public:
    static void Describe(Engine::Description<SimpleTSVRemoteData>& d) {
        d.Bases<RemoteData>();
        d.Authored<&SimpleTSVRemoteData::debugDataUrl>();
    }

private:
    std::string debugDataUrl; // for people: where the table is tried out
};

} // namespace Korvane::Helpers
