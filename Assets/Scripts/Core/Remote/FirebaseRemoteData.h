// Configuration that one text of the remote configuration can replace. Derive from it and read the text in OnData.
#pragma once

#include "engine/runtime/Asset.h"

namespace Core {

class FirebaseRemoteData : public Engine::Asset {
public:
    const std::string& Key() const { return key; }
    // Only the text of its own key is read.
    virtual void FetchData(const std::string& keyConfig, const std::string& value);

    static void Describe(Engine::Description<FirebaseRemoteData>& d);

protected:
    virtual void OnData(const std::string& data);

private:
    std::string key;
};

} // namespace Core
