// For the sanitizers: newer graphics drivers leave some memory of their own behind.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium"; }
