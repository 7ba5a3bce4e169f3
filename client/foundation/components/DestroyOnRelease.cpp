// This file only includes the header, which registers the component.
#include "client/foundation/components/DestroyOnRelease.hpp"
