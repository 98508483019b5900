// Requests to services on the network, carried on a little in every frame. Addresses can also be answered inside the
// program; whoever asks sees no difference.
//
//     const HttpResponse response = co_await http.Send(HttpRequest("https://example.org/table.csv"));
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/Task.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

using HttpForm = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    // With a form it is a POST of these fields, else a GET. The time-out is in seconds, at least 1. Only a GET is sent
    // on to another address: nobody there would get the fields.
    explicit HttpRequest(std::string address, float timeout = 30, std::optional<HttpForm> form = {})
        : address(std::move(address)), timeout(timeout), form(std::move(form)) {}

    std::string address;
    float timeout;
    std::optional<HttpForm> form;
};

struct HttpResponse {
    int status = 0; // 0 when no answer came
    std::string body;
    std::string contentType; // as the server names it: "text/csv; charset=utf-8"
    std::string
        error; // what went wrong, in words; empty when all went well. A status that isn't a success is an error.

    bool IsSuccess() const { return error.empty(); }
};

class Http : public Trackable {
public:
    Http();
    ~Http() override;

    // The answer comes in a later frame, never within this call. Failures are answers too, not exceptions.
    Task<HttpResponse> Send(HttpRequest request);
    // The same for a method or lambda that takes the response. The request ends with the target.
    template <class T, class M>
    void Send(HttpRequest request, T* target, M method) {
        Deliver(std::move(request), Receiver(target, method), target->Lifetime()).Forget();
    }

    // Raised with the address before somebody outside the program is asked.
    Event<std::string> OnRequest;

    // From now on this address, whatever follows its "?", is answered by the program itself.
    using Service = Callback<HttpResponse(HttpRequest)>;
    void Answer(const std::string& address, const Service& service);

private:
    class Transfer;
    struct Connections;
    using Receiver = Callback<void(HttpResponse)>;

    Task<> Deliver(HttpRequest request, Receiver receiver, CancellationToken);
    void Pump();

    std::map<std::string, Service> services;
    std::unique_ptr<Connections> connections;
};

} // namespace Engine
