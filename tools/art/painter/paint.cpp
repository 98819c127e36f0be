// Paints the scene art of the look: the alley, the balls, the pins and the chip.
// g++ -Ofast -march=native -fopenmp -o paint paint.cpp && ./paint SCENE WIDTH HEIGHT SAMPLES out.pam
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <string>
#include <vector>
using std::vector;
struct V{float x=0,y=0,z=0;V(){}V(float a):x(a),y(a),z(a){}V(float a,float b,float c):x(a),y(b),z(c){}
 V operator+(V b)const{return{x+b.x,y+b.y,z+b.z};}V operator-(V b)const{return{x-b.x,y-b.y,z-b.z};}
 V operator*(V b)const{return{x*b.x,y*b.y,z*b.z};}V operator*(float b)const{return{x*b,y*b,z*b};}V operator-()const{return{-x,-y,-z};}};
static float dot(V a,V b){return a.x*b.x+a.y*b.y+a.z*b.z;}
static V cross(V a,V b){return{a.y*b.z-a.z*b.y,a.z*b.x-a.x*b.z,a.x*b.y-a.y*b.x};}
static float len(V a){return sqrtf(dot(a,a));}static V norm(V a){return a*(1/len(a));}
static float cl(float x,float a=0,float b=1){return x<a?a:x>b?b:x;}
static float mixf(float a,float b,float t){return a+(b-a)*t;}static V mix(V a,V b,float t){return a+(b-a)*t;}
static float ss(float a,float b,float x){x=cl((x-a)/(b-a));return x*x*(3-2*x);}
static V hex(unsigned h){auto f=[](float c){c/=255;return c<.04045f?c/12.92f:powf((c+.055f)/1.055f,2.4f);};return{f(h>>16&255),f(h>>8&255),f(h&255)};}
struct R{uint64_t s;float operator()(){s=s*6364136223846793005ULL+1442695040888963407ULL;uint32_t x=((s>>18)^s)>>27;int r=s>>59;x=x>>r|x<<(-r&31);return(x>>8)*(1/16777216.f);}};
static float h1(int x,int y,int z){uint32_t h=x*374761393u+y*668265263u+z*2147483647u+z*97u;h=(h^h>>13)*1274126177u;h^=h>>16;return(h&0xffffff)/16777216.f;}
static float vn(V p){int x=floorf(p.x),y=floorf(p.y),z=floorf(p.z);float a=p.x-x,b=p.y-y,c=p.z-z;a=a*a*(3-2*a);b=b*b*(3-2*b);c=c*c*(3-2*c);
 auto L=[&](int k){return mixf(mixf(h1(x,y,z+k),h1(x+1,y,z+k),a),mixf(h1(x,y+1,z+k),h1(x+1,y+1,z+k),a),b);};return mixf(L(0),L(1),c);}
static float fbm(V p,int o=4){float s=0,a=.5f;for(int i=0;i<o;i++){s+=a*vn(p);p=p*2.03f+V(7.1f,3.3f,1.7f);a*=.5f;}return s/(1-powf(.5f,o));}
struct M{V r[3];V to(V p)const{return{dot(r[0],p),dot(r[1],p),dot(r[2],p)};}V from(V p)const{return r[0]*p.x+r[1]*p.y+r[2]*p.z;}};
static M rot(float ax,float ay,float az){ax*=.0174533f;ay*=.0174533f;az*=.0174533f;float a=cosf(ax),b=sinf(ax),c=cosf(ay),d=sinf(ay),e=cosf(az),f=sinf(az);
 V X(c*e,-c*f,d),Y(a*f+b*d*e,a*e-b*d*f,-b*c),Z(b*f-a*d*e,b*e+a*d*f,a*c);M m;m.r[0]=V(X.x,Y.x,Z.x);m.r[1]=V(X.y,Y.y,Z.y);m.r[2]=V(X.z,Y.z,Z.z);return m;}
struct Mat{V c;V e;float coat=0,rough=0,f0=.04f,metal=0;bool lane=false;};
struct Hit{float t=1e9;V n;Mat m;bool hit=false;int light=-1;};
// ---------------------------------------------------------------- palette
static const V AQUA=hex(0x19D3E0),CORAL=hex(0xFF5A5F),YOLK=hex(0xFFC531),NIGHT=hex(0x0E1B4D),CREAM=hex(0xFFF6E6),CHERRY=hex(0xE3243B);
// ---------------------------------------------------------------- pin
static float PR[129];// radius by height, height 1 = 15 inches
static void pinInit(){const float H[]={0,.4f,.75f,2.25f,3.375f,4.5f,5.875f,7.25f,8.625f,9.375f,10,10.875f,11.75f,12.6f,13.5f},D[]={1.9f,2.25f,2.828f,3.906f,4.51f,4.766f,4.563f,3.703f,2.472f,1.965f,1.797f,1.87f,2.094f,2.36f,2.504f};
 const int N=15;for(int i=0;i<=128;i++){float h=i/128.f*15;float r;if(h>=13.5f)r=1.252f;
  else{int k=0;while(k<N-2&&h>H[k+1])k++;float t=(h-H[k])/(H[k+1]-H[k]);auto d=[&](int j){return D[j<0?0:j>N-1?N-1:j];};auto hh=[&](int j){return H[j<0?0:j>N-1?N-1:j];};
   float w=H[k+1]-H[k],m0=k?(d(k+1)-d(k-1))/(hh(k+1)-hh(k-1))*w:(d(1)-d(0)),m1=k<N-2?(d(k+2)-d(k))/(hh(k+2)-hh(k))*w:0;float t2=t*t,t3=t2*t;
   r=((2*t3-3*t2+1)*d(k)+(t3-2*t2+t)*m0+(3*t2-2*t3)*d(k+1)+(t3-t2)*m1)/2;}
  PR[i]=r/15*1.06f;}}
static float pinR(float h){h=cl(h)*128;int i=h>=128?127:(int)h;return mixf(PR[i],PR[i+1],h-i);}
static float pinD(V p){float r=sqrtf(p.x*p.x+p.z*p.z);if(p.y<0){float q=fmaxf(r-PR[0],0);return sqrtf(p.y*p.y+q*q);}if(p.y>.9115f){float q=p.y-.9115f;return sqrtf(q*q+r*r)-.0885f;}
 float s=(pinR(p.y+.01f)-pinR(p.y-.01f))/.02f;float d=(r-pinR(p.y))/sqrtf(1+s*s);if(d<0)return fmaxf(d,-p.y);return d*.8f;}
struct Pin{V p;M m;float s;int style=0;};
static void hitPin(const Pin&P,V o,V d,Hit&h){V q=P.m.to(o-P.p)*(1/P.s),e=P.m.to(d);// bound: sphere round the middle
 V c=q-V(0,.5f,0);float b=dot(c,e),cc=dot(c,c)-.2809f,D=b*b-cc;if(D<0)return;D=sqrtf(D);if(-b+D<0)return;float t=fmaxf(-b-D,0),te=-b+D;
 {float A=e.x*e.x+e.z*e.z,B=q.x*e.x+q.z*e.z,C=q.x*q.x+q.z*q.z-.0295f,E=B*B-A*C;if(E<0)return;if(A>1e-6f){E=sqrtf(E);t=fmaxf(t,(-B-E)/A);te=fminf(te,(-B+E)/A);}}
 if(t*P.s>h.t)return;for(int i=0;i<90&&t<te;i++){V p=q+e*t;float s=pinD(p);if(s<.0004f){if(t<.004f&&i<2){t+=.01f;continue;}
   float T=t*P.s;if(T>=h.t||T<1e-4f)return;V n;if(p.y<.0015f)n=V(0,-1,0);else{float k=.003f;n=norm(V(pinD(p+V(k,0,0))-pinD(p-V(k,0,0)),pinD(p+V(0,k,0))-pinD(p-V(0,k,0)),pinD(p+V(0,0,k))-pinD(p-V(0,0,k))));}
   h.t=T;h.hit=true;h.light=-1;h.n=P.m.from(n);h.m=Mat();float y=p.y;V w=P.style==1?hex(0xFFD86B):hex(0xFDF8EE);h.m.c=w*.93f;
   bool st=(y>.672f&&y<.704f)||(y>.722f&&y<.754f);if(st)h.m.c=P.style==1?hex(0xB3410C):hex(0xE01F35);h.m.coat=1;h.m.rough=.05f;h.m.f0=.05f;return;}
  t+=s;}}
// ---------------------------------------------------------------- ball
struct Ball{V p;M m;float r;int style;};
static V pal3(V a,V b,V c,float t){return t<.5f?mix(a,b,t*2):mix(b,c,t*2-1);}
static void ballMat(int s,V p,Mat&m){m.coat=1;m.rough=.02f;m.f0=.055f;V w=p*1.5f+V(3,1,5);V q(fbm(w),fbm(w+V(5.2f,1.3f,2.8f)),fbm(w+V(1.7f,9.2f,4.1f)));float f=fbm(w*1.1f+q*3.2f,5);float g=fbm(w*2.3f+q*4.f+V(9),4);
 float c=cl((f-.28f)*2.3f);
 switch(s){
 case 0:m.c=pal3(hex(0x0652B8),hex(0x12B9DE),hex(0x9BF6F0),c);m.c=mix(m.c,hex(0xFFFFFF),ss(.60f,.74f,g)*.75f);break; // lagoon
 case 1:m.c=pal3(hex(0xC01846),hex(0xFF5A4E),hex(0xFFB52E),c);m.c=mix(m.c,hex(0xFFE9A8),ss(.62f,.75f,g)*.7f);break; // sunset
 case 2:{m.c=pal3(hex(0x0B0A3A),hex(0x3A1C8C),hex(0xB03AD6),c*c);V u=p*26.f;int x=floorf(u.x),y=floorf(u.y),z=floorf(u.z);float r=h1(x,y,z);if(r>.93f){V k(x+.5f,y+.5f,z+.5f);float d=len(u-k);m.e=hex(0xFFF1C0)*(1.6f*ss(.42f,.1f,d));}break;} // galaxy
 case 3:m.c=mix(hex(0xB80E28),hex(0xF0304A),c);m.rough=.015f;break; // cherry
 case 4:m.c=pal3(hex(0x0C7A3E),hex(0x43C94A),hex(0xD4F25A),c);m.c=mix(m.c,hex(0xF6FFD0),ss(.63f,.74f,g)*.7f);break; // lime
 case 5:m.c=pal3(hex(0xF7B6D6),hex(0xFFF3F6),hex(0xBFE6FF),c);m.f0=.09f;break; // pearl
 case 6:m.c=mix(hex(0xE08A12),hex(0xFFD257),c);m.metal=1;m.rough=.13f+.1f*g;m.coat=0;break; // gold
 case 7:{float a=atan2f(p.z,p.x);float k=.5f+.5f*sinf(a*9+(fbm(p*5.f)-.5f)*4.4f);m.c=mix(hex(0x0E6B34),hex(0x6FD45C),ss(.35f,.65f,k));break;} // melon
 case 8:{float y=p.y+(fbm(p*2.6f+V(4))-.5f)*.34f;float k=fmodf(fabsf(y*3.2f+9),3.f);m.c=k<1?mix(hex(0xF0803C),hex(0xFFC27A),k):k<2?mix(hex(0xFFE7C0),hex(0xF5A45C),k-1):mix(hex(0xB8452E),hex(0xF0803C),k-2);break;} // planet
 case 9:m.c=mix(hex(0x10162E),hex(0x2B3763),c);m.rough=.01f;m.f0=.07f;break; // ink
 case 10:{float k=p.x*.9f+p.y*.5f;m.c=fabsf(k-.05f)<.13f?hex(0xFFF6E6):fabsf(k-.05f)<.3f?hex(0xFFC531):hex(0x1660C9);break;} // racing stripe
 }}
static void hitBall(const Ball&B,V o,V d,Hit&h){V c=o-B.p;float b=dot(c,d),cc=dot(c,c)-B.r*B.r,D=b*b-cc;if(D<0)return;D=sqrtf(D);float t=-b-D;if(t<1e-4f)return;if(t>=h.t)return;
 V n=norm(c+d*t),p=B.m.to(n);h.t=t;h.hit=true;h.light=-1;h.n=n;h.m=Mat();
 static const V H[3]={norm(V(-.17f,.30f,1)),norm(V(.17f,.30f,1)),norm(V(0,-.17f,1))};static const float A[3]={.105f,.105f,.125f};
 for(int i=0;i<3;i++){float s=len(cross(p,H[i]));if(dot(p,H[i])>0&&s<A[i]){ // inside a finger hole: go on to its wall
   if(s>A[i]*.86f){ballMat(B.style,p,h.m);h.m.c=mix(h.m.c,V(1),.12f);V ax=B.m.from(H[i]);V out=norm(n-ax*dot(n,ax));h.n=norm(n*.75f-out*.6f);return;}
   V ld=B.m.to(d),q=p,a=H[i];float r=A[i]*.86f;V dp=ld-a*dot(ld,a),qp=q-a*dot(q,a);float AA=dot(dp,dp),BB=dot(dp,qp),CC=dot(qp,qp)-r*r;float tt=AA>1e-7f?(-BB+sqrtf(fmaxf(0,BB*BB-AA*CC)))/AA:9;
   V w=q+ld*tt;float depth=dot(q,a)-dot(w,a);ballMat(B.style,p,h.m);V base=h.m.c;float k=expf(-depth*7);h.m=Mat();h.m.c=mix(V(.008f,.008f,.02f),base*.55f,cl(k)*.8f);if(depth>.5f){h.m.c=V(.006f);}
   V ln=-(w-a*dot(w,a));if(len(ln)>1e-5f)h.n=B.m.from(norm(ln));h.n=norm(h.n+n*.5f);return;}}
 ballMat(B.style,p,h.m);}
// ---------------------------------------------------------------- chip (a token with three finger holes)
struct Chip{V p;M m;float r;int style;};
static float rbox(float x,float y,float hx,float hy,float r){float a=fabsf(x)-hx+r,b=fabsf(y)-hy+r;return sqrtf(fmaxf(a,0)*fmaxf(a,0)+fmaxf(b,0)*fmaxf(b,0))+fminf(fmaxf(a,b),0)-r;}
static float pin2(float x,float y){float h=(y+.60f)/1.2f;float q=(pinR(h+.01f)-pinR(h-.01f))/.02f;float d=(fabsf(x)/1.2f-pinR(h)*1.18f)/sqrtf(1+q*q);if(h<0)d=fmaxf(d,-h);if(h>1)d=fmaxf(d,h-1);return d*1.2f;}
static float chipD(V p){float r=sqrtf(p.x*p.x+p.y*p.y);float d=rbox(r,p.z,1,.17f,.07f);float dish=rbox(r,fabsf(p.z)-.20f,.74f,.09f,.03f);d=fmaxf(d,-dish);
 float e=pin2(p.x,p.y),f=fabsf(p.z)-.155f;float a=fmaxf(e+.03f,0),b=fmaxf(f+.03f,0);return fminf(d,sqrtf(a*a+b*b)+fminf(fmaxf(e+.03f,f+.03f),0)-.03f);}
static void hitChip(const Chip&C,V o,V d,Hit&h){V q=C.m.to(o-C.p)*(1/C.r),e=C.m.to(d);float b=dot(q,e),cc=dot(q,q)-1.1f,D=b*b-cc;if(D<0)return;D=sqrtf(D);float t=fmaxf(-b-D,0.f),te=-b+D;if(te<0)return;
 for(int i=0;i<140&&t<te;i++){V p=q+e*t;float s=chipD(p);if(s<.0006f){if(t<.01f){t+=.01f;continue;}float T=t*C.r;if(T>=h.t)return;float k=.004f;V n=norm(V(chipD(p+V(k,0,0))-chipD(p-V(k,0,0)),chipD(p+V(0,k,0))-chipD(p-V(0,k,0)),chipD(p+V(0,0,k))-chipD(p-V(0,0,k))));
   h.t=T;h.hit=true;h.light=-1;h.n=C.m.from(n);h.m=Mat();float r=sqrtf(p.x*p.x+p.y*p.y),a=atan2f(p.y,p.x)/6.2831853f*8+.5f;a-=floorf(a);V A=hex(0xFFC02A),Bc=hex(0xFFF4DC),Cc;
   if(r>.75f)h.m.c=a<.34f?Bc:A;else{h.m.c=hex(0xF2761B);if(pin2(p.x,p.y)<.012f&&fabsf(p.z)>.115f){h.m.c=hex(0xFFF8EA);float y=(p.y+.6f)/1.2f;if((y>.665f&&y<.705f)||(y>.725f&&y<.765f))h.m.c=hex(0xE01F35);}}
   h.m.coat=1;h.m.rough=.12f;h.m.f0=.06f;return;}t+=s*.7f;}}
// ---------------------------------------------------------------- scene
struct Theme{V wa=hex(0x22359A),wb=hex(0x152066),ra=hex(0x2C52D8),rb=hex(0x182C8C),arch[3]={YOLK,CORAL,AQUA},bt=hex(0x4A1670),bb=hex(0xFF3F62),wood=V(1),line[3]={AQUA,hex(0xFF4F78),YOLK},fl=hex(0x101A4A),ink=hex(0x9C2B1D);bool marks=true;}TH;
struct Light{V c,u,v;V e;bool spec;bool lane;float w=1;};// one-sided rectangle, shines along cross(u,v)
struct S{vector<Pin>pins;vector<Ball>balls;vector<Chip>chips;vector<Light>L;float lw=0;bool hall=true;V cam,at;float fov=40,roll=0;V gut=AQUA;float exp=1,sat=1.08f,bloom=.10f,focus=0,lens=0,wallz=7.2f;int env=0;float archGain=1,top=3;bool lamps=true;}sc;
static void ceil_(float z){sc.L.push_back({V(0,2.55f,z),V(.32f,0,0),V(0,0,.32f),V(0),false,false});}
static const float GX=.545f,GR=.108f,GC=GX+GR,LX=GX+2*GR;// lane half width, gutter radius, centre, outer lip
static float plankNoise(int i,int j){return h1(i,j,77);}
static void laneMat(V p,Mat&m){float w=2*GX/24;float u=(p.x+GX)/w;int i=floorf(u);float f=u-i;float z=p.z/1.9f+h1(i,3,9)*5;int j=floorf(z);float fz=(z-j)*1.9f;float r=plankNoise(i,j);
 V a=hex(0xF3BE76),b=hex(0xE09A4A),c=hex(0xF9D394);V col=r<.5f?mix(a,b,r*1.5f):mix(a,c,(r-.5f)*1.7f);
 float g=fbm(V(p.x*34+r*91,p.z*1.3f+r*13,r*7),4);float g2=vn(V(p.x*190,p.z*5+r*40,3));col=col*(.80f+.34f*g)*(.95f+.09f*g2);
 if(p.z<.55f){col=mix(col,col*hex(0xE9B38A),.6f);}
 float gap=fminf(f,1-f)*w;col=col*mixf(.62f,1,ss(.0004f,.0019f,gap));if(fz<.004f)col=col*.66f;
 col=col*TH.wood;V ink=TH.ink;if(TH.marks){// arrows and dots, inlaid
 for(int k=-3;k<=3;k++){float ax=k*GX/3.6f,az=2.75f-.16f*abs(k)*1.f;float dx=fabsf(p.x-ax),dz=p.z-az;if(dz>-.13f&&dz<.11f&&dx<.042f*(.11f-dz)/.24f*1.25f&&!(dz<-.07f&&dx<.6f*(-.07f-dz)))col=mix(col,k?ink:hex(0x0F4FA8),.92f);}
 for(int k=-4;k<=4;k++){if(!k)continue;float ax=k*GX/4.6f;if((p.x-ax)*(p.x-ax)+(p.z-1.45f)*(p.z-1.45f)<.00017f)col=mix(col,ink,.9f);}}
 if(fabsf(p.z-.55f)<.014f)col=hex(0x2A1730);
 m.c=col;m.coat=1;m.rough=.022f;m.f0=.05f;m.lane=true;}
static void hall(V o,V d,Hit&h){auto set=[&](float t,V n)->bool{if(t>1e-4f&&t<h.t){h.t=t;h.n=n;h.hit=true;h.light=-1;h.m=Mat();return true;}return false;};
 V G=sc.gut;// floor
 if(d.y<0){float t=-o.y/d.y;if(t>1e-4f&&o.y>0){V p=o+d*t;float ax=fabsf(p.x);if(ax<GX){if(set(t,V(0,1,0)))laneMat(p,h.m);}
   else if(ax>=LX){if(set(t,V(0,1,0))){if(ax<LX+.022f){h.m.e=G*3.2f;}else if(ax<LX+.17f){h.m.c=TH.wb*1.3f;h.m.coat=1;h.m.rough=.05f;h.m.lane=true;}else{h.m.c=TH.fl;h.m.coat=1;h.m.rough=.10f;h.m.lane=true;}}}}}
 for(int s=-1;s<=1;s+=2){// gutters
  float ox=o.x-s*GC;float A=d.x*d.x+d.y*d.y,B=ox*d.x+o.y*d.y,C=ox*ox+o.y*o.y-GR*GR,D=B*B-A*C;if(D>0&&A>1e-8f){float t=(-B+sqrtf(D))/A;V p=o+d*t;if(t>1e-4f&&p.y<0&&t<h.t){
    // must come in through the open top
    bool in=o.y<=0;if(!in){float t0=-o.y/d.y;float x=fabsf(o.x+d.x*t0-s*GC);in=t0>0&&x<GR;}if(in&&set(t,norm(V(-(p.x-s*GC),-p.y,0)))){float k=(p.x-s*GC)*s/GR;h.m.c=hex(0x223A86);h.m.e=G*(.05f+.10f*ss(-1,.3f,k)+.62f*ss(.25f,1.05f,k));h.m.coat=1;h.m.rough=.12f;}}}}
 for(int s=-1;s<=1;s+=2){const float W=1.62f;if(d.x*s>0){float t=(s*W-o.x)/d.x;V p=o+d*t;if(p.y>=0&&p.y<sc.top&&set(t,V(-s,0,0))){float z=p.z/.42f;z-=floorf(z);h.m.c=mix(TH.wa,TH.wb,ss(.0f,1.f,z));h.m.e=mix(TH.wa,TH.wb,z)*(.10f+.16f*cl(1-p.y*.5f));if(z<.05f)h.m.c=h.m.e=TH.wb*.15f;h.m.coat=1;h.m.rough=.16f;
   auto line=[&](float y,V c,float g){float q=fabsf(p.y-y);if(q<.020f)h.m.e=c*g;};line(.42f,TH.line[0],1.9f);line(1.02f,TH.line[1],2.2f);line(1.62f,TH.line[2],1.4f);}}}
 if(d.y>0){float t=(sc.top-o.y)/d.y;V p=o+d*t;if(set(t,V(0,-1,0))){h.m.c=hex(0x0B1238);float z=p.z/1.4f;z-=floorf(z);}}
 if(sc.lamps)for(int i=0;i<5;i++)for(int s=-1;s<=1;s+=2){// globe lamps
  V c=o-V(s*1.22f,2.3f,.6f+i*1.35f);const float r=.075f;float b=dot(c,d),cc=dot(c,c)-r*r,D=b*b-cc;if(D>0){float t=-b-sqrtf(D);if(set(t,norm(c+d*t)))h.m.e=hex(0xFFE2A6)*2.4f;}}
 if(d.z>0){float t=(sc.wallz-o.z)/d.z;V p=o+d*t;if(set(t,V(0,0,-1))){float y=p.y+.06f,r=sqrtf(p.x*p.x+y*y);const float a=.80f,w=.082f,g=.030f;float ang=atan2f(y,p.x);
   if(r<a){float k=cl(y/a);h.m.c=mix(TH.bb,TH.bt,k)*.4f;h.m.e=mix(TH.bb,TH.bt,ss(0,.85f,k))*(.26f*sc.archGain);}
   else{float q=(r-a-.02f)/(w+g);int i=floorf(q);float f=(q-i)*(w+g);V*C=TH.arch;if(i>=0&&i<3&&f<w){h.m.e=C[i]*(1.75f*sc.archGain);h.m.c=C[i]*.5f;}
     else if(r<a+.02f+3*(w+g)){h.m.c=TH.rb*.25f;}else{float k=ang/3.14159265f*18;k-=floorf(k);float fade=expf(-(r-a)*.9f);bool ray=fabsf(k-.5f)<.25f;h.m.c=(ray?TH.ra:TH.rb)*.7f;h.m.e=(ray?TH.ra:TH.rb)*(.62f*fade);h.m.coat=1;h.m.rough=.2f;}}}}
 if(d.z<0){float t=(-4.5f-o.z)/d.z;if(set(t,V(0,0,1))){V p=o+d*t;h.m.c=hex(0x14205A);h.m.e=hex(0x2A3C96)*.35f;if(fabsf(p.y-1.9f)<.35f&&fabsf(p.x)<1.1f)h.m.e=hex(0xFFF2DA)*1.5f;}}}
static V env(V d){if(sc.env==0)return V(0);if(sc.env==2){float k=d.y*.5f+.5f;V c=mix(hex(0x8A3A00)*.8f,hex(0xFFE7B0)*1.3f,ss(.1f,1,k));c=c+hex(0xFFFFFF)*(9.f*ss(.90f,.95f,dot(d,norm(V(-.62f,.72f,.62f)))))+hex(0xFFB070)*(3.f*ss(.8f,.95f,dot(d,norm(V(.9f,.1f,-.15f)))));return c;}// studio for objects without a hall
 float k=d.y*.5f+.5f;V c=mix(hex(0x1C2B7A)*.5f,hex(0x6FB9FF)*.55f,k);V a=norm(V(-.62f,.72f,.62f));float q=dot(d,a);c=c+hex(0xFFFFFF)*(9.f*ss(.90f,.93f,q));
 V b=norm(V(.9f,.25f,-.15f));c=c+hex(0xFF6FA0)*(5.f*ss(.80f,.95f,dot(d,b)));V e=norm(V(-.85f,-.35f,-.2f));c=c+hex(0x26E0F0)*(3.2f*ss(.75f,.95f,dot(d,e)));V f=norm(V(.2f,.2f,1.f));c=c+hex(0xFFE9CC)*(.75f*ss(.3f,1.f,dot(d,f)));return c;}
static Hit trace(V o,V d){Hit h;if(sc.hall)hall(o,d,h);for(auto&b:sc.balls)hitBall(b,o,d,h);for(auto&p:sc.pins)hitPin(p,o,d,h);for(auto&c:sc.chips)hitChip(c,o,d,h);return h;}
static bool occ(V o,V d,float T){Hit h;h.t=T;for(auto&b:sc.balls){hitBall(b,o,d,h);if(h.hit)return true;}for(auto&p:sc.pins){hitPin(p,o,d,h);if(h.hit)return true;}for(auto&c:sc.chips){hitChip(c,o,d,h);if(h.hit)return true;}if(sc.hall){hall(o,d,h);return h.hit;}return false;}
static V ons(V n,R&r,float&pdf){float a=6.2831853f*r(),u=r(),s=sqrtf(u);V t=fabsf(n.x)>.5f?norm(cross(V(0,1,0),n)):norm(cross(V(1,0,0),n)),b=cross(n,t);pdf=1;return norm(t*(cosf(a)*s)+b*(sinf(a)*s)+n*sqrtf(1-u));}
static V radiance(V o,V d,R&r,float&alpha){V L,T(1);bool spec=true,fromLane=false;alpha=1;
 for(int b=0;b<7;b++){Hit h=trace(o,d);
  if(spec)for(auto&l:sc.L)if(l.spec&&!(fromLane&&!l.lane)){V n=norm(cross(l.u,l.v));float dn=dot(d,n);if(dn<-1e-4f){float t=dot(l.c-o,n)/dn;if(t>1e-3f&&t<h.t){V p=o+d*t-l.c;float a=dot(p,l.u)/dot(l.u,l.u),c=dot(p,l.v)/dot(l.v,l.v);if(fabsf(a)<1&&fabsf(c)<1&&b>0){return L+T*l.e;}}}}
  if(!h.hit){if(b==0){alpha=0;return V(0);}return L+T*env(d);}
  V p=o+d*h.t,n=h.n;if(dot(n,d)>0&&!(h.m.c.x<.02f))n=-n;L=L+T*h.m.e;
  float c=cl(-dot(n,d));float fr=powf(1-c,5);
  if(h.m.metal>0){T=T*mix(h.m.c,V(1),fr);V q=d-n*(2*dot(d,n));float z;V g=ons(n,r,z);d=norm(q+ (V(r()-.5f,r()-.5f,r()-.5f)*(2*h.m.rough)));if(dot(d,n)<=0)d=g;o=p+n*1e-3f;spec=true;fromLane=false;continue;}
  if(h.m.coat>0){float F=h.m.f0+(1-h.m.f0)*fr,P=cl(F,.12f,.85f);if(r()<P){T=T*(F/P);V q=d-n*(2*dot(d,n));V j(r()+r()-1,r()+r()-1,r()+r()-1);d=norm(q+j*h.m.rough);if(dot(d,n)<=0)d=q;o=p+n*1e-3f;spec=true;fromLane=h.m.lane;continue;}T=T*((1-F)/(1-P));}
  T=T*h.m.c;o=p+n*1e-3f;
  if(!sc.L.empty()){float u=r()*sc.lw;size_t i=0;while(i+1<sc.L.size()&&u>sc.L[i].w){u-=sc.L[i].w;i++;}auto&l=sc.L[i];V q=l.c+l.u*(2*r()-1)+l.v*(2*r()-1),w=q-o;float D2=dot(w,w),D=sqrtf(D2);w=w*(1/D);V ln=cross(l.u,l.v);float A=4*len(ln);ln=norm(ln);float c1=dot(w,n),c2=-dot(w,ln);if(c1>0&&c2>0&&!occ(o,w,D-2e-3f))L=L+T*l.e*(c1*c2*A/(D2*3.14159265f)*(sc.lw/l.w));}
  float z;d=ons(n,r,z);spec=false;fromLane=false;if(b>2){float q=fmaxf(T.x,fmaxf(T.y,T.z));if(q<.02f)break;if(q<1){if(r()>q)break;T=T*(1/q);}}}
 return L;}
static float aces(float x){x=fmaxf(x,0);return cl((x*(2.51f*x+.03f))/(x*(2.43f*x+.59f)+.14f));}
static float srgb(float c){return c<.0031308f?12.92f*c:1.055f*powf(c,1/2.4f)-.055f;}
static void rack(float z0,float s,unsigned mask=1023){int k=0;float g=.285f;for(int row=0;row<4;row++)for(int i=0;i<=row;i++,k++)if(mask>>k&1)sc.pins.push_back({V((i-row*.5f)*g,0,z0+row*g*.866f),rot(0,0,0),s});}
static void light(V c,V u,V v,V e,bool spec,bool lane){Light l{c,u,v,e,spec,lane};l.w=len(cross(u,v))*(e.x+e.y+e.z);sc.L.push_back(l);}
#include "scenes.inc"
static int paintScene(char**a){std::string s=a[1];int W=atoi(a[2]),H=atoi(a[3]),N=atoi(a[4]);sc=S();build(s);for(auto&l:sc.L)sc.lw+=l.w;
 vector<float>im(W*H*4);V f=norm(sc.at-sc.cam),x=norm(cross(V(0,1,0),f)),y=cross(f,x);{float q=sc.roll*.0174533f;V X=x*cosf(q)+y*sinf(q);y=y*cosf(q)-x*sinf(q);x=X;}float k=tanf(sc.fov*.5f*.0174533f);
#pragma omp parallel for schedule(dynamic,2)
 for(int j=0;j<H;j++)for(int i=0;i<W;i++){R r{(uint64_t)(j*W+i)*9781u+12345};for(int q=0;q<4;q++)r();V c;float A=0;for(int q=0;q<N;q++){float u=(i+(r()+r())*.75f-.25f)/W*2-1,v=1-(j+(r()+r())*.75f-.25f)/H*2;V d=norm(f+x*(u*k*W/H)+y*(v*k)),o=sc.cam;if(sc.lens>0){V fp=o+d*(sc.focus/dot(d,f));float an=6.2831853f*r(),R2=sqrtf(r())*sc.lens;o=o+x*(cosf(an)*R2)+y*(sinf(an)*R2);d=norm(fp-o);}
   float al;V L=radiance(o,d,r,al);float m=fmaxf(L.x,fmaxf(L.y,L.z));if(m>9)L=L*(9/m);if(L.x==L.x&&L.y==L.y&&L.z==L.z){c=c+L;A+=al;}}
  float*p=&im[(j*W+i)*4];float q=A>0?1/A:0;p[0]=c.x*q;p[1]=c.y*q;p[2]=c.z*q;p[3]=A/N;}
 if(sc.bloom>0&&sc.hall){int rad=W/26;vector<float>b(W*H*3),t(W*H*3);for(int i=0;i<W*H;i++)for(int c=0;c<3;c++)b[i*3+c]=fmaxf(0,im[i*4+c]-.7f);for(int pass=0;pass<3;pass++){
   for(int dir=0;dir<2;dir++){
#pragma omp parallel for
    for(int j=0;j<H;j++)for(int i=0;i<W;i++)for(int c=0;c<3;c++){float s=0;int m=0;for(int q=-rad;q<=rad;q+=2){int X=dir?i:i+q,Y=dir?j+q:j;if(X<0||Y<0||X>=W||Y>=H)continue;s+=b[(Y*W+X)*3+c];m++;}t[(j*W+i)*3+c]=s/m;}b.swap(t);}}
  for(int i=0;i<W*H;i++)for(int c=0;c<3;c++)im[i*4+c]+=b[i*3+c]*sc.bloom*3;}
 FILE*o=fopen(a[5],"wb");fprintf(o,"P7\nWIDTH %d\nHEIGHT %d\nDEPTH 4\nMAXVAL 255\nTUPLTYPE RGB_ALPHA\nENDHDR\n",W,H);for(int i=0;i<W*H;i++){float*p=&im[i*4];V c(aces(p[0]*sc.exp),aces(p[1]*sc.exp),aces(p[2]*sc.exp));float l=dot(c,V(.25f,.65f,.1f));c=mix(V(l),c,sc.sat);unsigned char q[4]={(unsigned char)(255*cl(srgb(cl(c.x)))+.5f),(unsigned char)(255*cl(srgb(cl(c.y)))+.5f),(unsigned char)(255*cl(srgb(cl(c.z)))+.5f),(unsigned char)(255*cl(p[3])+.5f)};fwrite(q,1,4,o);}fclose(o);}
#include "bake.inc"
