// Is not seen, and hides what is seen through behind it, but nothing solid.
#unlit
#blend hide

#fragment
void Surface(inout Look look) {}
