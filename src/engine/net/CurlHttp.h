#pragma once
#include <cstddef>
#include <memory>
#include <vector>

#include "engine/net/IHttp.h"

namespace engine {

struct HttpLimits {
    long connectSeconds = 10;
    long stallSeconds = 20;  // without a byte moving, before or within the reply
    std::size_t bodyBytes = 64 << 20;
    long totalSeconds = 60;  // of a server that only drips
};

// The real thing. Takes no thread.
class CurlHttp final : public IHttp {
public:
    explicit CurlHttp(HttpLimits limits = {});
    ~CurlHttp() override;

    void Get(const std::string& url, Answer answer) override;
    void PostJson(const std::string& url, std::string json, Answer answer) override;
    HttpReply GetNow(const std::string& url) override;
    void Update() override;

private:
    class Transfer;

    void Start(std::unique_ptr<Transfer> transfer);

    HttpLimits _limits;
    void* _multi;
    std::vector<std::unique_ptr<Transfer>> _open;
};

}  // namespace engine
