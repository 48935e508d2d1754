#pragma once
#include <memory>

namespace game {

// The online services that the others build on.
class IVendorServices {
public:
    virtual ~IVendorServices() = default;
    virtual bool ServicesInitialized() const = 0;
};

class VendorServicesInitializer final : public IVendorServices {
public:
    // Nobody waits for them.
    void Initialize() const;
    bool ServicesInitialized() const override { return *_initialized; }

private:
    std::shared_ptr<bool> _initialized = std::make_shared<bool>(false);
};

}  // namespace game
