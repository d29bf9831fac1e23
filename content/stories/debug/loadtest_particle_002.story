title Lights and comets
scene roof Mirea
  particles lights 0 1.6 -0.6
- Lights.
- Comets, too.
  particles comets 0 2.2 -1
