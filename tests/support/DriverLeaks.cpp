// Tells the leak sanitizer to ignore memory that newer graphics drivers don't free.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium"; }
