// Shows any one of several icons.
#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Core {

class RandomSpriteImage : public Engine::Component {
public:
    void Randomize();

    static void Describe(Engine::Description<RandomSpriteImage>& d);

protected:
    void OnStart() override { Randomize(); }

private:
    std::vector<std::string> sprites;
};

} // namespace Core
