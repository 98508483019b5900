// Tables that arrive late.
#pragma once

#include "engine/device/Http.h"
#include "engine/runtime/Class.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Program.h"

// Lets an info of the running program download another table.
template <class TInfo>
void Download(TInfo& info, std::string table) {
    Engine::Program::Part<Engine::Http>().Answer(
        "https://tables.test/table", {&info, [table](Engine::HttpRequest) {
                                          return Engine::HttpResponse{200, table, "text/tab-separated-values"};
                                      }});
    Engine::Log::Clear();
    Engine::FromJson(info, Engine::Json::Parse(R"({"dataUrl": "https://tables.test/table"})", "test"),
                     Engine::Form::Authored);
    info.FetchData();
    Engine::FrameLoop::Current().Run(0.1);
}
