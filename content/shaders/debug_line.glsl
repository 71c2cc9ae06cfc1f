// Lines for whoever builds the game.
#unlit
#blend alpha
#both_sides
#over_all

#fragment
void Surface(inout Look look) {}
